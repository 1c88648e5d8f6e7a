/*
 * Compares two parts of the shop with the least work that they could do. Opening the shop dialog
 * is set against creating the same visible cells by hand, with both drawn by the same local
 * method. The idle update of limited offers is set against testing only their requirements. Both
 * benchmarks first build their data in a game of their own and bring it to a steady state, and
 * measure after that.
 */
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

public static class ShopBenchmarks
{
    private const int Items = 40;
    private const int Offers = 100;

    public static void OpeningAShop()
    {
        using var game = new StartedGame();
        game.Engine.FramesPerDrawing = 1;
        game.Start();
        PurchaseTrial.GoHome(game);
        game.Game.Advance(2);
        var bundles = GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_shop_catalog_bundles")!.Components.ShopCatalog.Contents;
        int listed = ServiceLocator.ShopManager.GetMainView().AllVisibleShelves.Values.Sum(items => items.Count);
        // Fills the shop up to 40 items in total. If 12 are listed already, i runs from 12 to 39
        // and adds 28; with 40 or more, nothing is added.
        for (int i = listed; i < Items; i++)
        {
            // Copies the first four bundles in turn, so the catalog needs at least four. Both 12
            // and 16 copy bundle 0, and adding i keeps their IDs apart.
            var more = bundles[i % 4].Clone();
            more.ItemId += i;
            bundles.Add(more);
        }

        // Opened once outside the measurement, to learn which cells are filled and how large they
        // are. The list is complete before the dialog is destroyed, so the yardstick can use it
        // later.
        var shown = game.Game.Do(Open);
        game.Game.Advance(1);
        var cells = shown.GetComponentsInChildren<ShopListVerticalItemContainer>().Where(cell => cell.LoadedItem is not null)
            .Select(cell => (cell.LoadedItem!.ViewItem, cell.Transform.Width, cell.Transform.Height)).ToList();
        shown.Destroy();
        Bench.Compare($"Opening a shop of {Items} items", () => Draw(Open), $"creating its {cells.Count} visible cells directly", () => Draw(MakeCells), 1.5, 101);

        SceneObject Open()
        {
            var shop = game.Engine.Layouts.Create<ShopDialog>("UI/Shop/ShopDialog", ServiceLocator.UI.SceneCanvas);
            shop.ShowFromTab("benchmark");
            return shop.SceneObject;
        }

        SceneObject MakeCells()
        {
            // Uses the same dialog layout but doesn't call ShowFromTab, so the yardstick leaves
            // out the shop's own work of filling itself.
            var screen = game.Engine.Layouts.Create<ShopDialog>("UI/Shop/ShopDialog", ServiceLocator.UI.SceneCanvas).SceneObject;
            float top = 0;
            foreach (var (item, width, height) in cells)
            {
                var view = game.Engine.Layouts.Create<ShopItemViewBase>(item.ShopItem.GetItemLayoutPath(), screen);
                view.Transform.SizeDelta = new(width, height);
                // Moves down by a third of the height before placing each cell: heights of 300
                // give -100, -200, -300, so the cells overlap.
                view.Transform.AnchoredPosition = new(0, top -= height / 3);
                view.Render(item);
            }

            return screen;
        }

        // Destroys what it made after one frame, so that dialogs don't pile up from round to
        // round.
        void Draw(Func<SceneObject> make)
        {
            var made = game.Game.Do(make);
            game.Engine.Frame();
            made.Destroy();
        }
    }

    /// <summary>A third of the offers are active; the others require more matches.</summary>
    public static void LookingAfterOffers()
    {
        // The offers get the IDs 7000 to 7099. Indexes divisible by three, 34 of 100, require no
        // completed games, the others eight.
        using var game = new PlayerGame(
            [("e_feature_lto", new() { EntityTemplateId = KnownETs.FeatureLTO, Components = new() { Feature = new() } }),
                .. Enumerable.Range(0, Offers).Select(i => ($"e_lto_{i}", MakeOffer(7000 + i, games: i % 3 == 0 ? 0 : 8)))]);
        game.Player.InitializeExperiments();
        game.Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string>());
        var manager = ServiceLocator.LTO;
        manager.Init();
        // The first update runs before the measurement, so that its extra work isn't counted as
        // idle.
        manager.Update();
        var all = game.Player.GetEntityTemplatesByTag(EntityTag.Lto, includeAbstract: false);
        Console.WriteLine($"  {manager.GetActiveLtos(sorted: true).Count} of {all.Count} offers are active");
        Bench.Compare(
            $"An idle update of {Offers} offers", manager.Update, "testing their requirements", () => all.ForEach(et => ServiceLocator.Requirements.CheckVisibleAndUnlocked(et.Components.Lto)), 1.5, 301);
    }

    /// <summary>
    /// The offer unlocks when the number of completed games is at least the given one, so 0 suits a
    /// new player. It lasts one day.
    /// </summary>
    private static EntityTemplate MakeOffer(int etid, int games) => new()
    {
        EntityTemplateId = etid,
        Tags = { EntityTag.Lto },
        Components = new()
        {
            Lto = new()
            {
                AutoStart = true,
                DurationSeconds = 86400,
                Requirements = new()
                {
                    Unlock = { new Requirement { RequirementType = RequirementType.GamesCompletedRequirement, CheckType = RequirementCheckType.GreaterThanOrEqualTo, CheckAmount = games } },
                },
            },
        },
    };
}
