import { atom, useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type {
    AllExtensions,
    Extension,
    ExtensionUpdate,
    GetAllExtensionsRequest,
    PluginSettings,
    SetPluginSettingsPinnedTraysRequest,
} from "../records/extension"
import { API_ENDPOINTS } from "./endpoints"
import { type QueryOptions, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, withoutWaiting } from "./success-steps"

/** Number of invalid extensions in the last loaded list of all extensions. */
export const invalidExtensionCountAtom = atom(0)

export function useInvalidExtensionCount(): number {
    return useAtomValue(invalidExtensionCountAtom)
}

const useQueryAllExtensions = query("EXTENSIONS", "GetAllExtensions")
    .sends<GetAllExtensionsRequest>(({ withUpdates }) => [withUpdates])
    .returns<AllExtensions>({ gcTime: 0 })

/** Loads all extensions and updates `invalidExtensionCountAtom`. */
export function useGetAllExtensions(withUpdates: boolean, options?: QueryOptions<AllExtensions>) {
    const allExtensions = useQueryAllExtensions({ withUpdates }, options)
    const setInvalidExtensionCount = useSetAtom(invalidExtensionCountAtom)
    const { data } = allExtensions
    useEffect(() => {
        if (data !== undefined) setInvalidExtensionCount(countInvalidExtensions(data))
    }, [data, setInvalidExtensionCount])
    return allExtensions
}

function countInvalidExtensions(all: AllExtensions | null): number {
    return (all?.invalidExtensions?.length ?? 0) + (all?.invalidUserConfigExtensions?.length ?? 0)
}

export const useListExtensionData = query("EXTENSIONS", "ListExtensionData").returnsList<Extension>()

export const useListMangaProviderExtensions = query(
    "EXTENSIONS",
    "ListMangaProviderExtensions",
).returnsList<Extension>()

export const useListOnlinestreamProviderExtensions = query(
    "EXTENSIONS",
    "ListOnlinestreamProviderExtensions",
).returnsList<Extension>()

export const useListAnimeTorrentProviderExtensions = query(
    "EXTENSIONS",
    "ListAnimeTorrentProviderExtensions",
).returnsList<Extension>()

export const useListAnimeEntryEpisodeTabExtensions = query(
    "EXTENSIONS",
    "ListAnimeEntryEpisodeTabExtensions",
).returnsList<Extension>()

export const useListCustomSourceExtensions = query("EXTENSIONS", "ListCustomSourceExtensions").returnsList<Extension>()

export const useGetExtensionUpdateData = query("EXTENSIONS", "GetExtensionUpdateData").returnsList<ExtensionUpdate>()

export const useGetPluginSettings = query("EXTENSIONS", "GetPluginSettings").returns<PluginSettings>()

const loadPluginSettings = loadRecord("EXTENSIONS", "GetPluginSettings").returns<PluginSettings>()

interface TrayPin {
    extensionId: string
    isPinned: boolean
}

/** `mutate` pins or unpins one tray and leaves the others unchanged. */
export function useSetPluginSettingsPinnedTrays() {
    return useRecordChange(API_ENDPOINTS.EXTENSIONS.SetPluginSettingsPinnedTrays, {
        record: "pinned-trays",
        build: async ({ extensionId, isPinned }: TrayPin): Promise<SetPluginSettingsPinnedTraysRequest> => {
            const pinnedIds = (await loadPluginSettings())?.pinnedTrayPluginIds ?? []
            const others = pinnedIds.filter((id) => id !== extensionId)
            return { pinnedTrayPluginIds: isPinned ? [...others, extensionId] : others }
        },
        refetches: [withoutWaiting(invalidate("EXTENSIONS", "GetPluginSettings"))],
    })
}
