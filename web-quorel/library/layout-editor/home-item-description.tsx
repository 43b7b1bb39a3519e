import type { HomeItemType } from "@/core/records/home-item"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import { HOME_ITEM_ICONS } from "../home/home-item-icons"
import { getHomeItemKinds } from "./home-item-texts"

/** Icon, title and description of a home item in the layout editor. */
export function HomeItemDescription({ type, title }: { type: HomeItemType; title: string }) {
    const Icon = HOME_ITEM_ICONS[type]
    return (
        <>
            <Icon aria-hidden="true" className="size-5 shrink-0 text-muted" />
            <div className="min-w-0 grow">
                <p className="wrap-anywhere font-semibold text-sm">
                    {title} <span className="ml-1.5 font-normal text-muted text-xs">{getHomeItemKinds(type)}</span>
                </p>
                <p className="text-muted text-sm">{HOME_ITEM_DEFINITIONS[type].description}</p>
            </div>
        </>
    )
}
