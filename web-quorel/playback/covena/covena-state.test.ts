import { expect, test } from "vitest"
import { getWatchPartyRole } from "./covena-state"

const me = { peerId: "me" }

test.each([
    ["without a status", undefined, {}],
    ["without a watch party", { isHost: true }, { isHost: true }],
    [
        "of the watch party's host",
        { isHost: true, currentWatchPartySession: { participants: {} } },
        { isHost: true, isParticipant: true },
    ],
    [
        "of a peer in the watch party",
        { hostConnectionStatus: me, currentWatchPartySession: { participants: { me: {} } } },
        { isParticipant: true, isPeer: true },
    ],
    [
        "of the participant whose stream is relayed",
        { hostConnectionStatus: me, currentWatchPartySession: { participants: { me: { isRelayOrigin: true } } } },
        { isParticipant: true },
    ],
    ["of a peer who hasn't joined", { hostConnectionStatus: me, currentWatchPartySession: { participants: {} } }, {}],
])("returns the role %s", (_, status, role) => {
    expect(getWatchPartyRole(status)).toMatchObject({ isHost: false, isParticipant: false, isPeer: false, ...role })
})
