/*
 * Covers two widgets: Carousel, which turns a fixed set of pages, and CarouselScroller, which
 * places reusable item views side by side. MakePages builds the first with three pages and writes
 * its events into _told. MakeScroller builds the second with Items as its source of views. Time
 * passes through RunFor, while Point feeds touches to the host, so dragging takes the same way
 * through the engine as real input.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class CarouselTest : IDisposable
{
    /// <summary>
    /// Kept beside the engine because Point posts its events here. The width of 1080 puts the
    /// middle at 540, from which Point counts.
    /// </summary>
    private readonly HeadlessHost _host = new(1080, 1920);
    private readonly EngineApp _app;
    /// <summary>
    /// Events in the order they were raised: a number for a new page index, "all" and "last" for
    /// the other two.
    /// </summary>
    private readonly List<string> _told = [];

    public CarouselTest() => _app = new EngineApp(_host);

    /// <summary>
    /// With looping, the third step goes from page 2 on to 0, and the step back returns from 0 to
    /// 2. Without it, stepping back from page 0 and forward from page 2 raise no new index, so four
    /// steps yield just the pages 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(true, "> > > <", "1 2 all last 0 all 2")]
    [InlineData(false, "< > > >", "1 2 all last")]
    public void Turning_carousel_pages_raises_the_expected_events(bool loops, string steps, string told)
    {
        var carousel = MakePages(loops);
        foreach (string step in steps.Split(' '))
        {
            _app.Do(step == ">" ? carousel.OnForwardClicked : carousel.OnBackClicked);
            // Lets the turn finish; only then must a single page be active.
            _app.RunFor(0.6);
            Assert.Single(carousel.Contents, page => page.SceneObject.ActiveSelf);
        }

        Assert.Equal(told, string.Join(' ', _told));
    }

    /// <summary>
    /// The first automatic turn is due after 1 second, between the checks at 0.9 and 1.2. The click
    /// at 1.2 is not expected to change the index, but it postpones the next turn by 5 seconds to
    /// about 6.2, between the checks at 5.7 and 6.7. Without the click, the speed of 2 would bring
    /// that turn at about 3.
    /// </summary>
    [Fact]
    public void Carousel_pages_turn_automatically_and_pause_after_a_manual_turn()
    {
        var carousel = MakePages(true);
        (carousel.DoAutoRotation, carousel.AutoRotationInitialDelay, carousel.AutoRotationSpeed, carousel.AutoRotationDelay) = (true, 1, 2, 5);
        carousel.BeginDisplay();
        _app.RunFor(0.9);
        Assert.Equal(0, carousel.ActiveIndex);
        _app.RunFor(0.3);
        Assert.Equal(1, carousel.ActiveIndex);
        _app.Do(carousel.OnForwardClicked);
        _app.RunFor(4.5);
        Assert.Equal(1, carousel.ActiveIndex);
        _app.RunFor(1);
        Assert.Equal(2, carousel.ActiveIndex);
    }

    /// <summary>
    /// The window lists the items from left to right. With five items, 4 stands to the left of 0
    /// because the row wraps around. Two items are too few to fill four places, so each appears
    /// twice.
    /// </summary>
    [Theory]
    [InlineData(5, "4 0 1 2", 0)]
    [InlineData(2, "1 0 1 0", 0)]
    public void The_carousel_centers_its_first_item_and_reuses_item_views(int count, string window, int middle)
    {
        var (scroller, items) = MakeScroller(count);
        Assert.Equal((window, middle), (Window(items), scroller.MiddleIndex));
        // An immediate scroll must have taken effect without a frame in between, whereas the
        // animated one below gets a second to arrive.
        scroller.ScrollToItem(1, center: true, immediate: true);
        Assert.Equal(1, scroller.MiddleIndex);
        scroller.ScrollToItem(0, center: true, immediate: false);
        _app.RunFor(1);
        Assert.Equal((window, middle), (Window(items), scroller.MiddleIndex));
        // Once each position has an item, no more are created.
        Assert.InRange(items.Made, 4, 6);
    }

    /// <summary>
    /// Dragging to the left moves on to later items, and dragging to the right wraps from 0 to 4.
    /// The last two rows differ only in the pause before release: 100 units springs back to item 0
    /// after a rest, but counts as a flick to item 1 without one.
    /// </summary>
    [Theory]
    [InlineData(-400, true, 1)]
    [InlineData(-620, true, 2)]
    [InlineData(400, true, 4)]
    [InlineData(-100, true, 0)]
    [InlineData(-100, false, 1)]
    public void Dragging_the_carousel_snaps_to_one_item(float way, bool rests, int middle)
    {
        var (scroller, _) = MakeScroller(5);
        // One press at the start and five equal moves, so a way of -400 goes in steps of -80.
        for (int i = 0; i <= 5; i++)
        {
            Point(i == 0 ? HostEventKind.PointerDown : HostEventKind.PointerMove, way * i / 5);
        }

        // Resting for 0.2 seconds before the release takes the speed out of the drag, so the
        // distance alone decides.
        _app.RunFor(rests ? 0.2 : 0);
        Point(HostEventKind.PointerUp, way);
        _app.RunFor(1);
        Assert.Equal(middle, scroller.MiddleIndex);
    }

    /// <summary>
    /// The length of the flick does not matter here: -60 and -330 both end on item 1.
    /// </summary>
    [Theory]
    [InlineData(-60, 1)]
    [InlineData(-330, 1)]
    [InlineData(60, 4)]
    public void A_flick_moves_only_one_item_when_the_carousel_turns_one_by_one(float way, int middle)
    {
        var (scroller, _) = MakeScroller(5);
        scroller.TurnsOneByOne = true;
        Point(HostEventKind.PointerDown, 0);
        Point(HostEventKind.PointerMove, way / 2);
        Point(HostEventKind.PointerMove, way);
        Point(HostEventKind.PointerUp, way);
        _app.RunFor(1);
        Assert.Equal(middle, scroller.MiddleIndex);
    }

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// Counts just the views whose canvas group blocks touches. They are sorted by their x
    /// position, since a set has no order that a test could rely on.
    /// </summary>
    private static string Window(Items items) =>
        string.Join(' ', items.All.Where(item => item.CanvasGroup.BlocksTouches).OrderBy(item => item.RectT.AnchoredPosition.X).Select(item => item.ItemIndex));

    /// <summary>
    /// The x is an offset from the middle of the screen. Each event gets a frame of its own, so
    /// that several moves are not handled at once.
    /// </summary>
    private void Point(HostEventKind kind, float x)
    {
        _host.Post(new HostEvent(kind, 1, new Vector2(540 + x, 960)));
        _app.Frame();
    }

    private Carousel MakePages(bool loops)
    {
        var carousel = new SceneObject("Carousel").AddComponent<Carousel>();
        for (int i = 0; i < 3; i++)
        {
            var page = new SceneObject($"{i}");
            page.SetParent(carousel.SceneObject);
            carousel.Contents.Add(page.Transform);
        }

        carousel.ShouldLoop = loops;
        carousel.Init();
        // The handlers are added after Init, so whatever Init raises is not part of the expected
        // events.
        carousel.OnActiveIndexChanged += index => _told.Add($"{index}");
        carousel.OnAllContentViewed += () => _told.Add("all");
        carousel.OnFinalSlideClicked += () => _told.Add("last");
        return carousel;
    }

    private (CarouselScroller, Items) MakeScroller(int count)
    {
        _app.Layouts.Types.Add(typeof(CarouselScroller).Assembly);
        var scroller = _app.Layouts.Create<CarouselScroller>("UI/Widgets/CarouselScroller");
        var items = new Items(count);
        // The delegate has to be in place before Init and Reload, so that the scroller has a
        // source for its count and views.
        scroller.Delegate = items;
        scroller.Init();
        scroller.Reload();
        return (scroller, items);
    }

    private sealed class Items(int count) : ICarouselScrollerDelegate
    {
        private readonly CarouselScrollerItem _template = new SceneObject("Item", null).AddComponent<CarouselScrollerItem>();

        /// <summary>
        /// A set, so a view that is recycled and handed out again counts once. Made is therefore
        /// the number of different views, which is how the test notices a lack of reuse.
        /// </summary>
        public HashSet<CarouselScrollerItem> All { get; } = [];

        public int Made => All.Count;

        public int GetItemCount() => count;

        public CarouselScrollerItem GetItem(CarouselScroller scroller, int dataIndex)
        {
            var item = scroller.RecycleOrCreateItem(_template);
            All.Add(item);
            return item;
        }
    }
}
