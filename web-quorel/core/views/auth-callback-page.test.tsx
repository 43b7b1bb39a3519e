import { act, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { waitForDrawing } from "@/ui/foundation/wait-for-drawing"
import { websocketConnectedAtom } from "../socket/socket-state"
import { enteredAnilistTokenAtom } from "../state/anilist-login-modal"
import { appStore } from "../state/app-store"
import { AuthCallbackPage } from "./auth-callback-page"

const { login, replace } = vi.hoisted(() => ({ login: vi.fn(), replace: vi.fn() }))
vi.mock("../navigation/authentication", () => ({ useLogin: () => ({ mutate: login }) }))
vi.mock("../navigation/router", () => ({ useRouter: () => ({ replace }) }))

const connect = (isConnected: boolean) => act(() => appStore.set(websocketConnectedAtom, isConnected))

beforeEach(() => connect(false))

afterEach(() => {
    vi.clearAllMocks()
    vi.restoreAllMocks()
    history.replaceState(null, "", "/")
})

test("sends an entered token exactly once, as soon as the socket opens", () => {
    appStore.set(enteredAnilistTokenAtom, "ey.J0")
    history.replaceState(null, "", "/auth/callback#access_token=ey.J0&token_type=Bearer")
    render(<AuthCallbackPage />)
    expect(login).not.toHaveBeenCalled()
    expect(location.hash).toBe("")
    connect(true)
    connect(false)
    connect(true)
    expect(login.mock.calls).toEqual([[{ token: "ey.J0" }]])
})

test.each([
    ["Log in", [[{ token: "other" }]], []],
    ["No", [], [["/"]]],
])("asks the user before sending a token that they haven't entered: %s", async (answer, logins, ways) => {
    appStore.set(enteredAnilistTokenAtom, "ey.J0")
    history.replaceState(null, "", "/auth/callback#access_token=other")
    render(<AuthCallbackPage />)
    connect(true)
    expect(login).not.toHaveBeenCalled()
    const button = await screen.findByRole("button", { name: answer })
    await waitForDrawing()
    vi.spyOn(performance, "now").mockReturnValue(performance.now() + 1000)
    fireEvent.click(button)
    expect([login.mock.calls, replace.mock.calls]).toEqual([logins, ways])
})

test.each(["", "#access_token=", "#error=access_denied"])(
    "opens the home page if the URL contains no access token: '%s'",
    (fragment) => {
        history.replaceState(null, "", `/auth/callback${fragment}`)
        render(<AuthCallbackPage />)
        connect(true)
        expect(login).not.toHaveBeenCalled()
        expect(replace).toHaveBeenCalledExactlyOnceWith("/")
    },
)
