import { render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { Avatar } from "./avatar"

test("without a picture an avatar shows its fallback, or else a silhouette", () => {
    const { rerender } = render(<Avatar alt="Mio" />)
    expect(screen.getByRole("img", { name: "avatar" })).toBeTruthy()
    rerender(<Avatar alt="Mio" fallback="M" />)
    expect(screen.getByText("M")).toBeTruthy()
    expect(screen.queryByRole("img")).toBeNull()
})
