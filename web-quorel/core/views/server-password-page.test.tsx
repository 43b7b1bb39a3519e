import { render, screen, waitFor } from "@testing-library/react"
import { userEvent } from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { notePasswordRefusal } from "../api/password-page"
import { appStore } from "../state/app-store"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { ServerPasswordPage } from "./server-password-page"

const PASSWORD_DIGEST = "3478267b5612791b40988906b3a7897eb6ab501e04b95ed32f99d0afdf669d9c"

test("stores the hash of the password instead of the password itself, and reloads the client", async () => {
    const assign = vi.spyOn(window.location, "href", "set").mockReturnValue()
    render(<ServerPasswordPage />)
    await userEvent.click(screen.getByRole("button", { name: "Continue" }))
    expect(await screen.findByText("Password is required")).toBeTruthy()

    await userEvent.type(screen.getByLabelText(/Enter the password/), "pässword")
    await userEvent.click(screen.getByRole("button", { name: "Continue" }))
    await waitFor(() => expect(assign).toHaveBeenCalledWith("/"))
    expect(appStore.get(serverAuthTokenAtom)).toBe(PASSWORD_DIGEST)
    expect(JSON.stringify(localStorage)).not.toContain("pässword")
})

test("shows that the last password was rejected, until the user enters another one", async () => {
    const assign = vi.spyOn(window.location, "href", "set").mockReturnValue()
    notePasswordRefusal(401)
    const { unmount } = render(<ServerPasswordPage />)
    expect(screen.getByRole("alert").textContent).toContain("did not accept the password")
    await userEvent.type(screen.getByLabelText(/Enter the password/), "another{Enter}")
    await waitFor(() => expect(assign).toHaveBeenCalled())
    unmount()
    render(<ServerPasswordPage />)
    expect(screen.queryByRole("alert")).toBeNull()
})
