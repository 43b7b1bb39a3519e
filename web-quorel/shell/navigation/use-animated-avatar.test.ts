import { expect, test } from "vitest"
import { getAnimatedAvatarUrl } from "./use-animated-avatar"

const AVATARS = "https://s4.anilist.co/file/anilistcdn/user/avatar"

test.each([
    [`${AVATARS}/medium/b1-x.PNG`, `${AVATARS}/large/b1-x.gif`],
    [`${AVATARS}/large/b1-x.jpeg`, `${AVATARS}/large/b1-x.gif`],
    [`${AVATARS}/large/b1-x.gif`, undefined],
    [`${AVATARS}/large/b1-x.svg`, undefined],
    ["https://s4.anilist.co/file/anilistcdn/media/large/b1.png", undefined],
    [`https://notanilist.co/file/anilistcdn/user/avatar/large/b1.png`, undefined],
    ["/avatar.png", undefined],
])("finds the animated avatar for %s: %s", (still, animated) => {
    expect(getAnimatedAvatarUrl(still)).toBe(animated)
})
