import { expect, test } from "vitest"
import { summariseProfile } from "./profile-summary"

const condition = { term: "HEVC" }

test.each([
    [{ conditions: [condition, condition], minimumScore: 10, delayMinutes: 30 }, "2 conditions, >= 10, 30 min. delay"],
    [{ conditions: [condition], minimumScore: -5, delayMinutes: 0 }, "1 condition, >= -5"],
    [{ resolutions: ["1080p", "720p"], conditions: null, minimumScore: 0 }, "1080p, 720p"],
    [{}, ""],
])("summarizes %j as %j", (profile, summary) => expect(summariseProfile(profile).join(", ")).toBe(summary))
