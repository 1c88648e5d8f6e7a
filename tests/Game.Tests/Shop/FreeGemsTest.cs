/*
 * Plays through the free gems video and the shop badges in a started game. HasDot reads the badge
 * from the current lobby, so it reflects the state at the moment of each assertion. The first test
 * earns gems and then starts a second game from a copy of the device files, and the second follows
 * badges and price buttons as the balance changes.
 */
namespace Studio.Game.Tests;

public sealed class FreeGemsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    private bool HasDot => LobbyScreenView.Current!.ShopTabButton!.BadgeContainer!.ActiveSelf;

    [Fact]
    public void Free_gems_are_kept_after_the_game_is_killed_and_clear_the_badge_on_the_shop_tab()
    {
        _game.StartFirstMatch();
        _game.GoHome();
        _game.Do(HomeTabContent.EndNewGameTutorial);
        GameState.Player.PlayerStats = new() { GamesPlayed = 4 };
        _game.Tap("ShopTabButton");
        _game.Run(1);
        Assert.True(HasDot);

        int gems = GameState.Player.GetGems(GameTime.Now);
        // The returned task is not awaited, because the advert needs the game to keep running; the
        // waits below drive it to its end.
        _game.Do(() => _game.Find<ShopFreeGemView>().OnRvClicked().WrapErrors());
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog { Finished.ActiveSelf: true });
        _game.PressBack();
        _game.WaitUntil(() => GameState.Player.GetGems(GameTime.Now) > gems);
        _game.Run(0.05);
        Assert.False(HasDot);

        int more = GameState.Player.GetGems(GameTime.Now);
        string device = Directory.CreateTempSubdirectory("killed-").FullName;
        // The files are copied while the first game is still running, without a regular shutdown,
        // so the reward must already have been saved by now.
        _game.CopyDevice(Path.Combine(device, "game"));
        // The using block disposes the second game before the directory it runs in is deleted.
        using (var next = new StartedGame(_game, device))
        {
            next.Start();
            Assert.Equal(more, next.Do(() => GameState.Player.GetGems(GameTime.Now)));
        }

        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void The_gem_counter_has_the_badge_when_the_shop_tab_is_hidden_and_price_buttons_follow_the_balance()
    {
        _game.StartAtHome(matches: 40);
        Assert.False(LobbyScreenView.Current!.ShopTabButton!.SceneObject.ActiveSelf);
        Assert.True(_game.Find<HomeTabContent>().CoinWidget.BadgeContainer!.ActiveSelf);

        // Granting the negative balance brings the gems to zero, so that a grey price button can
        // be found.
        _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, -GameState.Player.GetGems(GameTime.Now), "test", null).Enqueue().WrapErrors());
        _game.Tap("GemButton");
        _game.Run(1);
        _game.Do(() => _game.Find<ShopDialog>().ScrollTo("powerups", seconds: 0));
        _game.Run(0.5);
        var item = _game.FindAll<ShopItemViewBase>().First(view => view.NormalPurchaseButtonGray is { SceneObject.ActiveSelf: true });
        _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 5000, "test", null).Enqueue().WrapErrors());
        // No Run call separates the grant from this check, so the same item view must switch
        // buttons without the shop being reopened.
        Assert.Equal((true, false), (item.NormalPurchaseButton!.SceneObject.ActiveSelf, item.NormalPurchaseButtonGray!.SceneObject.ActiveSelf));
    }
}
