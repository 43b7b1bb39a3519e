import { render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { Avatar } from "./avatar"

test("shows a silhouette without an image, or the fallback if one is given", () => {
    const { rerender } = render(<Avatar alt="Mio" />)
    expect(screen.getByRole("img", { name: "avatar" })).toBeTruthy()
    rerender(<Avatar alt="Mio" fallback="M" />)
    expect(screen.getByText("M")).toBeTruthy()
    expect(screen.queryByRole("img")).toBeNull()
})
