import { fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { StaticTabs, type StaticTabsItem } from "./static-tabs"
import { Tabs, TabsContent, TabsList, type TabsProps, TabsTrigger } from "./tabs"

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function SettingsTabs(props: TabsProps) {
    return (
        <Tabs {...props}>
            <TabsList>
                <TabsTrigger value="general">General</TabsTrigger>
                <TabsTrigger value="css" className="data-[state=active]:bg-green-600">
                    CSS
                </TabsTrigger>
                <TabsTrigger value="plain" variant="none">
                    Plain
                </TabsTrigger>
            </TabsList>
            <TabsContent value="general">General panel</TabsContent>
            <TabsContent value="css">CSS panel</TabsContent>
        </Tabs>
    )
}

const tab = (name: string) => screen.getByRole("tab", { name })
const press = (name: string) => fireEvent.mouseDown(tab(name))
const marker = (element: HTMLElement) => element.querySelector<HTMLElement>("span[aria-hidden]")

test("uncontrolled tabs switch panels on a left click", () => {
    const onValueChange = vi.fn()
    render(<SettingsTabs defaultValue="general" onValueChange={onValueChange} />)
    press("CSS")
    expect(onValueChange).toHaveBeenCalledExactlyOnceWith("css")
    expect(screen.getByText("CSS panel")).toBeTruthy()
    expect(screen.queryByText("General panel")).toBeNull()

    fireEvent.mouseDown(tab("General"), { button: 2 })
    expect(screen.getByText("CSS panel")).toBeTruthy()
})

test("controlled tabs show the tab given by `value`", () => {
    const { rerender } = render(<SettingsTabs value="general" />)
    press("CSS")
    expect(tab("General").getAttribute("aria-selected")).toBe("true")
    expect(marker(tab("General"))).toBeTruthy()
    rerender(<SettingsTabs value="css" />)
    expect(tab("CSS").getAttribute("aria-selected")).toBe("true")
})

test("the marker gets the tab's active styles and slides in from the previous tab", () => {
    const animate = vi.spyOn(Element.prototype, "animate")
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
        return new DOMRect(this.closest("[role=tab]")?.textContent === "CSS" ? 200 : 100, 0, 90, 36)
    })
    render(<SettingsTabs defaultValue="general" />)
    expect(animate).not.toHaveBeenCalled()

    press("CSS")
    expect(marker(tab("CSS"))?.className).toContain("data-[state=active]:bg-green-600")
    expect(marker(tab("CSS"))?.dataset.state).toBe("active")
    expect(tab("CSS").className).not.toContain("bg-green-600")
    expect(animate).toHaveBeenCalledOnce()
    expect(animate.mock.lastCall?.[0]).toMatchObject([{ translate: "-100px 0px" }, { translate: "0 0" }])

    press("Plain")
    expect(marker(tab("Plain"))).toBeNull()
    // The previous tab had no marker, so the new marker isn't animated.
    press("General")
    expect(animate).toHaveBeenCalledOnce()
})

test("tabs keep their own active styles with reduced motion", () => {
    const matchMedia = () => ({ matches: true, addEventListener: () => {}, removeEventListener: () => {} })
    vi.stubGlobal("matchMedia", matchMedia)
    render(<SettingsTabs defaultValue="css" />)
    expect(marker(tab("CSS"))).toBeNull()
    expect(tab("CSS").className).toContain("data-[state=active]:bg-green-600")
})

test("static tabs render links and buttons, and mark the current one", () => {
    const onClick = vi.fn()
    const items: StaticTabsItem[] = [
        { name: "Anime", onClick, isCurrent: true, icon: <i>icon</i>, iconType: () => <i>unused</i> },
        { name: "Website", href: "https://example.org", addon: <b>new</b> },
    ]
    render(<StaticTabs items={items} triggerClass="data-[current=true]:bg-green-600" pillClass="own-pill" />)

    const anime = screen.getByRole("button", { name: "icon Anime" })
    fireEvent.click(anime)
    expect(onClick).toHaveBeenCalledOnce()
    expect(anime.getAttribute("aria-current")).toBe("page")
    expect(marker(anime)?.className).toMatch(/data-\[current=true\]:bg-green-600.* own-pill/)

    const website = screen.getByRole("link", { name: "Website new" })
    expect(website.getAttribute("aria-current")).toBeNull()
    expect(marker(website)).toBeNull()
})
