import { useAtom } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"

/** The template that `ExternalPlayerLink` fills; empty while the user has set none. */
const externalPlayerLinkAtom = storedAtom("tov-playback-external-player-link", "")

/** Paths of library files travel as base64 in external links, for players that mangle encoded addresses. */
const encodePathAtom = storedAtom("tov-playback-external-player-link-encode-path", false)

export function useExternalPlayerLink() {
    const [externalPlayerLink, setExternalPlayerLink] = useAtom(externalPlayerLinkAtom)
    const [encodePath, setEncodePath] = useAtom(encodePathAtom)
    return { externalPlayerLink, setExternalPlayerLink, encodePath, setEncodePath }
}
