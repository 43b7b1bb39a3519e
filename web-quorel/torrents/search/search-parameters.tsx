import { Search } from "lucide-react"
import type { KeyboardEvent } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { NumberInput } from "@/ui/fields/number-input"
import { Select } from "@/ui/fields/select"
import { listOptionsByName } from "@/ui/fields/select-option"
import { Switch } from "@/ui/fields/switch"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { ExtraProviders } from "./extra-providers"
import { takesFilter } from "./search-choices"
import { NO_PROVIDER } from "./searched-providers"
import type { TorrentSearch } from "./use-torrent-search"

interface SearchParametersProps {
    entry: AnimeEntry
    search: TorrentSearch
}

export function SearchParameters({ entry, search }: SearchParametersProps) {
    const { selectedProviderExtension, searchAcrossProviders, providerExtensions, choices } = search
    const isSmart = choices.type === "smart"
    return (
        <>
            <ProviderParameters {...search} />
            {selectedProviderExtension && searchAcrossProviders && (
                <ExtraProviders providers={providerExtensions ?? []} selectedId={selectedProviderExtension.id ?? ""} />
            )}
            {selectedProviderExtension && isSmart && (
                <div data-torrent-search-smart-search-container className="space-y-4 empty:hidden">
                    <SmartSearchParameters entry={entry} search={search} />
                    {takesFilter(selectedProviderExtension, "query") && (
                        <div data-torrent-search-smart-search-query-input-container>
                            <QueryInput
                                search={search}
                                placeholder={`Refine the title (${entry.media?.title?.romaji ?? ""})`}
                            />
                        </div>
                    )}
                </div>
            )}
            {selectedProviderExtension && !isSmart && <QueryInput search={search} />}
        </>
    )
}

function ProviderParameters({
    providerExtensions = [],
    selectedProviderExtension,
    setSelectedProviderExtensionId,
    searchAcrossProviders,
    setSearchAcrossProviders,
    choices,
    choose,
}: TorrentSearch) {
    const canSmartSearch = selectedProviderExtension?.settings?.canSmartSearch === true
    const providers = listOptionsByName(providerExtensions ?? [])
    const hasOthers = providers.some(({ value }) => value !== selectedProviderExtension?.id)
    return (
        <div
            data-torrent-search-main-params
            className="grid grid-cols-1 items-start gap-x-6 gap-y-4 @xl:grid-cols-2 @4xl:grid-cols-3"
        >
            <div
                data-torrent-search-container-param-container-provider-select-container
                className="@xl:col-span-2 @4xl:col-span-1"
            >
                <Select
                    name="torrentProvider"
                    aria-label="Torrent provider"
                    options={[...providers, { value: NO_PROVIDER, label: "None" }]}
                    value={selectedProviderExtension?.id ?? NO_PROVIDER}
                    onValueChange={setSelectedProviderExtensionId}
                />
            </div>
            <div data-torrent-search-container-param-container-smart-search-switch-container>
                <Switch
                    label="Smart search"
                    value={choices.type === "smart"}
                    onValueChange={(isSmart) => choose({ type: isSmart ? "smart" : "simple" })}
                    disabled={!canSmartSearch}
                    help={
                        selectedProviderExtension && !canSmartSearch
                            ? "This provider does not support smart search."
                            : "Automated search based on given parameters."
                    }
                />
            </div>
            <div data-torrent-search-container-param-container-search-across-providers-switch-container>
                <Switch
                    label="Search across providers"
                    value={searchAcrossProviders}
                    onValueChange={setSearchAcrossProviders}
                    disabled={!hasOthers}
                    help="Runs the same search against saved additional providers."
                />
            </div>
        </div>
    )
}

const RESOLUTIONS = ["1080", "720", "540", "480", "2160"].map((value) => ({ value, label: `${value}p` }))
const PARAMETER_FILTERS = ["episodeNumber", "resolution", "batch", "bestReleases", "search"] as const

function SmartSearchParameters({ entry, search }: SearchParametersProps) {
    const { selectedProviderExtension, choices, choose, episode, submit } = search
    const takes = (filter: (typeof PARAMETER_FILTERS)[number]) => takesFilter(selectedProviderExtension, filter)
    if (!PARAMETER_FILTERS.some(takes)) return null
    return (
        <div
            data-torrent-search-smart-search-provider-param-container
            className="Tov-TorrentSearchContainer__providerParamContainer grid grid-cols-2 items-center gap-x-6 gap-y-4 rounded-xl border bg-paper p-4 @4xl:grid-cols-4"
        >
            {takes("episodeNumber") && (
                <div data-torrent-search-smart-search-episode-number-input>
                    <NumberInput
                        label="Episode number"
                        formatOptions={{ useGrouping: false, maximumFractionDigits: 0 }}
                        value={episode.value}
                        onValueChange={episode.setValue}
                        onKeyDown={onEnter(() => submit(episode))}
                        disabled={entry.media?.format === "MOVIE" || choices.bestRelease}
                    />
                </div>
            )}
            {takes("resolution") && (
                <div data-torrent-search-smart-search-resolution-select>
                    <Select
                        label="Resolution"
                        placeholder="Any"
                        options={RESOLUTIONS}
                        value={search.smartSearchResolution}
                        onValueChange={search.setSmartSearchResolution}
                        disabled={choices.bestRelease}
                    />
                </div>
            )}
            {takes("batch") && (
                <div data-torrent-search-smart-search-batch-switch>
                    <Switch
                        label="Batches"
                        value={choices.batch}
                        onValueChange={(batch) => choose({ batch })}
                        disabled={choices.bestRelease}
                    />
                </div>
            )}
            {takes("bestReleases") && (
                <div data-torrent-search-smart-search-best-releases-switch>
                    <Switch
                        label="Best releases"
                        value={choices.bestRelease}
                        onValueChange={(bestRelease) => choose({ bestRelease })}
                        disabled={!entry.downloadInfo?.canBatch}
                    />
                </div>
            )}
        </div>
    )
}

function QueryInput({ search: { query, submit }, ...input }: { search: TorrentSearch } & TextInputProps) {
    return (
        <TextInput
            aria-label="Title"
            leftIcon={<Search />}
            {...input}
            value={query.value}
            onValueChange={query.setValue}
            onKeyDown={onEnter(() => submit(query))}
        />
    )
}

function onEnter(action: () => void) {
    return ({ key }: KeyboardEvent) => {
        if (key === "Enter") action()
    }
}
