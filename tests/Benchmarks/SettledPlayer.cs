using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// "player ADDRESS FOLDER NAME": creates a player at the services with that address who has completed the tutorials and is on the home screen, as a
/// starting point for other checks. The game's files are stored in the folder.
/// </summary>
internal static class SettledPlayer
{
    private const double Patience = 60;

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["player", var address, var folder, var name])
        {
            return false;
        }

        using var engine = new EngineApp(new HeadlessHost(540, 960));
        engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        using var game = new GameApp(engine, folder);
        game.Settings = game.Settings with { ServiceAddress = address };
        game.Do(MainGame.Open);
        WaitUntil(game, () => ServiceLocator.UI.ActiveScreen is CreateAccountScreenView);
        var settled = game.Do(() => Settle(name));
        WaitUntil(game, () => settled.IsCompleted && ServiceLocator.UI.ActiveScreen is LobbyScreenView { State: ScreenState.Shown });
        settled.GetAwaiter().GetResult();
        game.Do(HomeTabContent.EndNewGameTutorial);
        game.Advance(1);
        game.Do(engine.Quit);
        game.FinishSaving();
        return true;
    }

    private static async Task Settle(string name)
    {
        var named = await ServiceLocator.Social.UpdateScreenName(name, "");
        if (!named.Successful)
        {
            throw new InvalidOperationException($"The name '{name}' was refused with {named.ErrorCode}.");
        }

        await FinalizeAccountSetupCommand.Create().Enqueue();
        await SkipFtueGamesCommand.Create().Enqueue();
        await SetFlagCommand.Create("main_tutorial", 1).Enqueue();
        ServiceLocator.UI.ActiveScreen!.ShowScreen(MainScene.LobbyScreenViewId, immediate: true);
    }

    /// <summary>Runs frames in real time, because the services respond in real time.</summary>
    private static void WaitUntil(GameApp game, Func<bool> condition)
    {
        for (double passed = 0; !game.Do(condition); passed += 1 / 60.0)
        {
            if (passed > Patience)
            {
                throw new TimeoutException("The player can't return to the home screen.");
            }

            game.Advance(1 / 60.0);
            Thread.Sleep(1);
        }
    }
}
