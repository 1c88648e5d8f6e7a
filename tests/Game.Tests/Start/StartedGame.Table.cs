using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Matches of the started game.</summary>
internal sealed partial class StartedGame
{
    public GameScreenView? Screen => View as GameScreenView;

    public GameScreenView Table => Screen!;

    private ScreenView? Shown => View is { State: ScreenState.Shown, Scene.InputEnabled: true } view ? view : null;

    /// <summary>Starts the game and waits for its first screen.</summary>
    public void StartToScreen()
    {
        Start();
        WaitUntil(() => Shown is not null && !MainGame.Instance.LoadingScreen.SceneObject.ActiveSelf);
    }

    /// <summary>A new player begins as a guest, and comes to the table of the first match.</summary>
    public void StartFirstMatch()
    {
        StartToScreen();
        Tap("GuestButton");
        Tap("SubmitButton");
        WaitForTable();
    }

    /// <summary>A player who has played so many matches comes home.</summary>
    public void StartAtHome(int matches)
    {
        StartFirstMatch();
        HavePlayed(matches);
        GoHome();
    }

    /// <summary>The player has played so many matches.</summary>
    public void HavePlayed(int matches) => Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = matches);

    /// <summary>Ends the program, starts it again, and goes home.</summary>
    /// <inheritdoc cref="GoHome"/>
    public void Restart(params Type[] wanted)
    {
        Reopen();
        Start();
        GoHome(wanted);
    }

    /// <summary>Ends the program like an empty battery, starts it again, and goes home.</summary>
    public void KillAndRestart()
    {
        Kill();
        Start();
        GoHome();
    }

    /// <summary>A match against a bot, whose turn of the player is under way.</summary>
    public (string Id, PlayerTurnState Turn) StartTurn(Action<PlayerTurnState> prepare) => Do(() =>
    {
        string id = ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "table", 0, -1, "", "", 0, "classic").Result!;
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(id, GameState.Player);
        turn.Status = PlayerTurnStatus.TurnStarted;
        prepare(turn);
        return (id, turn);
    });

    public void OpenMatch(string matchId)
    {
        Do(() => ServiceLocator.Zomper.PlayMatch(matchId, "test", simulateLookingForOpponent: false).WrapErrors());
        WaitForTable();
    }

    /// <summary>A match against a bot ends with so many points for each, and the table shows it.</summary>
    public void FinishMatch(int points, int pointsOfBot)
    {
        Do(async () =>
        {
            string id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, points, pointsOfBot);
            await ServiceLocator.Zomper.PlayMatch(id, "test", simulateLookingForOpponent: false);
        }).WrapErrors();
        WaitForEnd();
    }

    public void WaitForEnd() => WaitUntil(() => Screen is { MatchEndSequence.IsShowing: true }, what: "The match has no end");

    public void WaitForTable() => WaitUntil(() => Shown is GameScreenView);

    /// <summary>Wins a match that was just begun, and opens its table.</summary>
    public void WinMatch() => FinishMatch(5100, 4000);

    /// <summary>Takes whatever the end of a match brings, until the player is there.</summary>
    public void TakeRewards(Func<bool> isThere)
    {
        for (int tries = 0; !isThere(); tries++)
        {
            Assert.True(tries < 200, $"It goes no further than {Top}");
            TapAny("CollectButton", "PrizeButton", "ContinueButton", "AnewButton", "Continue", "TapButton", "ClaimButton", "ClimbButton", "CloseButton");
            if (Top is SingleRewardCelebrationDialog or LevelUpDialog)
            {
                PressBack();
            }

            Run(0.5);
            Thread.Sleep(10);
        }
    }

    /// <summary>Comes home until a dialog of that kind speaks to the player: something else may come first, or the services be slow.</summary>
    /// <param name="isMeant">Which of them; null for any. The others are closed.</param>
    public T Meet<T>(Func<T, bool>? isMeant = null) where T : BaseDialog => (T)Meet([typeof(T)], found => isMeant?.Invoke((T)found) != false);

    /// <inheritdoc cref="Meet{T}"/>
    private BaseDialog Meet(Type[] kinds, Func<BaseDialog, bool> isMeant)
    {
        for (int visits = 0; visits < 20; visits++)
        {
            GoHome(kinds);
            while (Top is { } found && kinds.Contains(found.GetType()))
            {
                if (isMeant(found))
                {
                    return found;
                }

                PressBack();
                Run(1);
                GoHome(kinds);
            }

            ComeAgain();
        }

        Assert.Fail($"There comes no {string.Join(" or ", kinds.Select(kind => kind.Name))}");
        return null;
    }

    /// <summary>The lobby greets the player once more: each time one thing speaks.</summary>
    public void ComeAgain()
    {
        Do(() => MainAdBanner.Instance?.Settle());
        Do(() => LobbyScreenView.Current!.OnShown(back: false));
        Run(1);
    }

    /// <summary>Waits until adverts may come, and then at home for one below the game.</summary>
    public void WaitForBanner()
    {
        Run(40);
        ComeAgain();
        GoHome();

        // It has come, and has room from the next screen on.
        Run(2);
        ComeAgain();
        GoHome();
        WaitUntil(() => FindAll<AdvertStrip>().Count > 0, 60, "There is no banner");
    }

    /// <summary>Leaves the table, if the player is there, and closes whatever the lobby greets the player with.</summary>
    /// <param name="wanted">The kinds of dialogs that stay open when they come.</param>
    public void GoHome(params Type[] wanted)
    {
        WaitUntil(() => View is { State: ScreenState.Shown }, 20, "The game shows nothing");
        if (Screen is { } table)
        {
            Do(table.Back);
        }

        WaitUntil(() => Shown is LobbyScreenView, 20, "The lobby does not come");
        Run(1);
        while (ServiceLocator.UXScripts.IsScriptActive)
        {
            Do(ServiceLocator.UXScripts.ForceCompleteCurrentScript);
            Run(1);
        }

        for (int tries = 0; ServiceLocator.UI.IsDialogOpen; tries++)
        {
            var dialog = Top;
            if (wanted.Contains(dialog?.GetType()))
            {
                return;
            }

            Assert.True(tries < 60, $"{dialog} does not close");
            PressBack();
            Run(0.5);
            if (Top is { } left && left == dialog && left.SceneObject.GetComponentsInChildren<Button>().FirstOrDefault() is { } button)
            {
                // Only its button leads on, as with a present that wants to be opened.
                Tap(button.SceneObject);
                Run(0.5);
            }

            if (Shown is not LobbyScreenView)
            {
                // The button led into what was announced.
                Do(((ScreenView)Shown!).Back);
                WaitUntil(() => Shown is LobbyScreenView, 20, "The lobby does not come back");
            }
        }

        if (View is { } other and not LobbyScreenView)
        {
            // The announcement of a feature leads there.
            WaitUntil(() => Shown == other, 20, "The way home leads nowhere");
            Do(other.Back);
            GoHome(wanted);
        }
    }

    /// <summary>Leaves the table, and waits for the screen before.</summary>
    public void Leave()
    {
        Do(() => Screen!.Back());
        WaitUntil(() => Shown is not (null or GameScreenView));
    }
}
