import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "../api/fake-server"
import { useGetStatus } from "../api/status"
import { useLogin, useLogout } from "./authentication"

const { push, leave } = vi.hoisted(() => ({ push: vi.fn(), leave: vi.fn() }))
vi.mock("./router", () => ({ useRouter: () => ({ push, replace: leave }) }))

const server = createFakeServer()

test.each([
    ["unauthorized", "unauthorized"],
    ['{"graphqlErrors":[{"message":"Invalid token"}]}', "AniList error: Invalid token"],
])("a login that AniList rejects (%s) opens the home page, not the server's password page", async (error, text) => {
    leave.mockClear()
    const replace = vi.spyOn(location, "replace").mockReturnValue()
    server.replies["POST /auth/login"] = Response.json({ error }, { status: 401 })

    const login = server.render(useLogin)
    act(() => login.current.mutate({ token: "expired" }))

    await waitFor(() => expect(leave).toHaveBeenCalledExactlyOnceWith("/"))
    expect(server.events).toEqual(['POST /auth/login {"token":"expired"}', `error: ${text}`])
    expect(replace).not.toHaveBeenCalled()
})

test("a component that mounts after the logout doesn't get the previous user", async () => {
    server.replies["GET /status"] = { user: { viewer: { name: "Tomoko" } } }
    server.replies["POST /auth/logout"] = { user: { isSimulated: true } }
    const before = server.render(useGetStatus)
    await waitFor(() => expect(before.current.data?.user?.viewer?.name).toBe("Tomoko"))

    const logout = server.render(useLogout)
    await act(() => logout.current.mutateAsync())

    expect(server.render(useGetStatus).current.data?.user).toEqual({ isSimulated: true })
})
