import { expect, test } from "vitest"
import { getWatchPartyRole } from "./covena-state"

const me = { peerId: "me" }

test.each([
    ["without a status", undefined, {}],
    ["without a watch party", { isHost: true }, { isHost: true }],
    [
        "as its host",
        { isHost: true, currentWatchPartySession: { participants: {} } },
        { isHost: true, isParticipant: true },
    ],
    [
        "as a peer",
        { hostConnectionStatus: me, currentWatchPartySession: { participants: { me: {} } } },
        { isParticipant: true, isPeer: true },
    ],
    [
        "as the origin of a relayed one",
        { hostConnectionStatus: me, currentWatchPartySession: { participants: { me: { isRelayOrigin: true } } } },
        { isParticipant: true },
    ],
    ["as one who hasn't joined", { hostConnectionStatus: me, currentWatchPartySession: { participants: {} } }, {}],
])("the role %s", (_, status, role) => {
    expect(getWatchPartyRole(status)).toMatchObject({ isHost: false, isParticipant: false, isPeer: false, ...role })
})
