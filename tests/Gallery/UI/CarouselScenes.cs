/*
 * Shows two carousels from one sample layout, one with pages and one with cards. Make initializes
 * both, and gives the card scroller a Cards delegate, which it asks for the number of items and
 * for the view of an item. Turning then moves both with simulated touches.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Carousels with cards and with pages.</summary>
public static class CarouselScenes
{
    public static void AtRest() => Make();

    /// <summary>Both carousels are turning to the next item.</summary>
    public static async Task Turning()
    {
        Make();
        await Touch.Wait(0.5);
        await Touch.Click("Next");
        // The negative distance drags to the left. There is no wait after the finger is lifted, so
        // the scene ends while the carousels are still moving.
        await Touch.Drag("Cards", -380, 0);
    }

    private static void Make()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Carousels", ServiceLocator.UI.SceneCanvas)!;
        root.GetComponentInChildren<Carousel>()!.Init();
        var cards = root.GetComponentInChildren<CarouselScroller>()!;
        // The scroller gets its items from the delegate, so it is set before Init and Reload.
        cards.Delegate = new Cards();
        cards.Init();
        cards.Reload();
    }

    private sealed class Cards : ICarouselScrollerDelegate
    {
        private static readonly (string Title, string Style, string Icon)[] Entries =
            [("DAILY\nWHEEL", "pink", "prize-wheel"), ("CROWN\nCUP", "blue", "trophy"), ("WORD\nSPRINT", "teal", "rocket"), ("PIGGY\nBANK", "violet", "piggy-bank")];

        private readonly CarouselScrollerItem _template = EngineApp.Current.Layouts.Template("UI/Widgets/FeatureCard")!.AddComponent<CarouselScrollerItem>();

        public int GetItemCount() => Entries.Length;

        public CarouselScrollerItem GetItem(CarouselScroller scroller, int dataIndex)
        {
            // The item may have shown another entry before, so style, icon, text and text style
            // are all set again below.
            var item = scroller.RecycleOrCreateItem(_template);
            var (title, style, icon) = Entries[dataIndex];
            var styles = EngineApp.Current.Styles;
            // Style names are built from the entry: "pink" gives "card-pink" here and
            // "card-title-pink" for the label.
            item.GetComponent<Panel>()!.Style = styles.Get<SurfaceStyle>("card-" + style);
            item.SceneObject.Find("Icon")!.GetComponent<Picture>()!.Sprite = EngineApp.Current.Sprites.Find("icons/" + icon);
            var label = item.SceneObject.Find("Title")!.GetComponent<Label>()!;
            (label.Text, label.Style) = (title, styles.Get<TextStyle>("card-title-" + style));
            return item;
        }
    }
}
