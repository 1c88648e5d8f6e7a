namespace Studio.Game.Tests;

public sealed class FreeGemsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    private bool HasDot => LobbyScreenView.Current!.ShopTabButton!.BadgeContainer!.ActiveSelf;

    [Fact]
    public void Gems_for_a_video_stay_when_the_game_is_killed_and_the_dot_that_told_of_them_goes()
    {
        _game.StartFirstMatch();
        _game.GoHome();
        _game.Do(HomeTabContent.EndNewGameTutorial);
        GameState.Player.PlayerStats = new() { GamesPlayed = 4 };
        _game.Tap("ShopTabButton");
        _game.Run(1);
        Assert.True(HasDot);

        int gems = GameState.Player.GetGems(GameTime.Now);
        _game.Do(() => _game.Find<ShopFreeGemView>().OnRvClicked().WrapErrors());
        _game.WaitUntil(() => _game.Top is VideoAdvertDialog { Finished.ActiveSelf: true });
        _game.PressBack();
        _game.WaitUntil(() => GameState.Player.GetGems(GameTime.Now) > gems);
        _game.Run(0.05);
        Assert.False(HasDot);

        int more = GameState.Player.GetGems(GameTime.Now);
        string device = Directory.CreateTempSubdirectory("killed-").FullName;
        _game.CopyDevice(Path.Combine(device, "game"));
        using (var next = new StartedGame(_game, device))
        {
            next.Start();
            Assert.Equal(more, next.Do(() => GameState.Player.GetGems(GameTime.Now)));
        }

        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void The_purse_tells_of_them_once_leagues_have_the_tab_and_prices_follow_what_is_in_it()
    {
        _game.StartAtHome(matches: 40);
        Assert.False(LobbyScreenView.Current!.ShopTabButton!.SceneObject.ActiveSelf);
        Assert.True(_game.Find<HomeTabContent>().CoinWidget.BadgeContainer!.ActiveSelf);

        _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, -GameState.Player.GetGems(GameTime.Now), "test", null).Enqueue().WrapErrors());
        _game.Tap("GemButton");
        _game.Run(1);
        _game.Do(() => _game.Find<ShopDialog>().ScrollTo("powerups", seconds: 0));
        _game.Run(0.5);
        var item = _game.FindAll<ShopItemViewBase>().First(view => view.NormalPurchaseButtonGray is { SceneObject.ActiveSelf: true });
        _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 5000, "test", null).Enqueue().WrapErrors());
        Assert.Equal((true, false), (item.NormalPurchaseButton!.SceneObject.ActiveSelf, item.NormalPurchaseButtonGray!.SceneObject.ActiveSelf));
    }
}
