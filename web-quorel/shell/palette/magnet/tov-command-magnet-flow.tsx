import { useAtomValue } from "jotai"
import { useTovCommandContext } from "../tov-command-context"
import { MagnetActionStep } from "./magnet-action-step"
import { MagnetAnimeStep } from "./magnet-anime-step"
import { MagnetEpisodeStep } from "./magnet-episode-step"
import { magnetFlowStepAtom } from "./magnet-flow-state"
import { MagnetLinkStep } from "./magnet-link-step"

/** Asks which episode a magnet link is for, and streams or downloads it. */
export function TovCommandMagnetFlow() {
    const text = useTovCommandContext().command.args.join(" ").trim()
    const step = useAtomValue(magnetFlowStepAtom)
    switch (step) {
        case "magnet":
            return <MagnetLinkStep text={text} />
        case "select-anime":
            return <MagnetAnimeStep text={text} />
        case "episode":
            return <MagnetEpisodeStep text={text} />
        case "action":
            return <MagnetActionStep />
    }
}
