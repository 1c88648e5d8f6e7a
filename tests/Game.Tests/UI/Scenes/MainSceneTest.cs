/*
 * Sets up the main scene for a player with or without an account and checks which screen becomes
 * active. The real account screen is replaced by AccountScreen, which records the arguments it is
 * set up with, so the test can tell which panel was requested.
 */
using Studio.Engine;
using static Studio.Game.CreateAccountScreenView;

namespace Studio.Game.Tests;

/// <summary>Which screen the game starts with.</summary>
public sealed class MainSceneTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true, "Lobby", null)]
    [InlineData(false, "CreateAccount", Container.Account)]
    public void Players_without_an_account_start_on_the_account_screen(bool hasAccount, string expected, Container? panel)
    {
        GameState.Player.HasSetupAccount = hasAccount;
        GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
        var scene = _game.Game.Do(() => _game.Engine.Layouts.Create<MainScene>("UI/SceneElements/MainScene/MainScene", _game.UI.SceneCanvas));
        var accounts = _game.Game.Do(() =>
        {
            var node = new SceneObject("Accounts");
            node.SetParent(scene.SceneObject);
            return node.AddComponent<AccountScreen>();
        });
        // Must happen before the scene is set up, since Setup chooses and opens the first screen.
        scene.GetSubScreenViewInfo(MainScene.CreateAccountViewId)!.ScreenView = accounts;

        _game.Open(() => scene.Setup(null));

        Assert.Equal(expected, scene.GetActiveScreenView()?.Id);
        // With an account, the account screen is not set up, so its Args stay null, which matches
        // the null in the first row.
        Assert.Equal(panel, accounts.Args?.Container);
    }

    private sealed class AccountScreen : ScreenView
    {
        public Args? Args { get; private set; }

        public override Task Setup(object? args)
        {
            Args = (Args?)args;
            return base.Setup(args);
        }
    }
}
