/*
 * Switches the account's login flag and returns the status read afterwards, so that the reply
 * already reflects the change.
 */
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { account, readStatus } from "./status"

export const authOperations: Operations<"AUTH"> = {
    Login(call, { token }: { token: string }) {
        // Any token that isn't empty is accepted.
        if (!token) throw new RequestFailure(401, "AniList doesn't know this token")
        call.state.get(account).isLoggedIn = true
        return readStatus(call)
    },
    Logout(call) {
        call.state.get(account).isLoggedIn = false
        return readStatus(call)
    },
}
