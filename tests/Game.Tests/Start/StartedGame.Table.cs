using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Methods for matches, and for the way to the home screen.</summary>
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

    /// <summary>Starts the game as a new guest, and opens the table of the first match.</summary>
    public void StartFirstMatch()
    {
        StartToScreen();
        Tap("GuestButton");
        Tap("SubmitButton");
        WaitForTable();
    }

    /// <summary>Starts the game on the home screen, for a player who has played this many matches.</summary>
    public void StartAtHome(int matches)
    {
        StartFirstMatch();
        HavePlayed(matches);
        GoHome();
    }

    /// <summary>Sets the number of matches that the player has played.</summary>
    public void HavePlayed(int matches) => Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = matches);

    /// <summary>Closes the game, starts it again, and goes to the home screen.</summary>
    /// <inheritdoc cref="GoHome"/>
    public void Restart(params Type[] wanted)
    {
        Reopen();
        Start();
        GoHome(wanted);
    }

    /// <summary>Kills the game, starts it again, and goes to the home screen.</summary>
    public void KillAndRestart()
    {
        Kill();
        Start();
        GoHome();
    }

    /// <summary>Creates a match against a bot, in which the player's turn has started.</summary>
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

    /// <summary>Plays a match against a bot with these final scores, and opens the table with its end.</summary>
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

    /// <summary>Wins a new match, and opens the table with its end.</summary>
    public void WinMatch() => FinishMatch(5100, 4000);

    /// <summary>Collects all rewards at the end of a match until the condition is met.</summary>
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

    /// <summary>
    /// Returns to the home screen until a dialog of this type opens. Something else may be shown first, or the services may be slow.
    /// </summary>
    /// <param name="isMeant">Selects one of several such dialogs, and the others are closed; null for any.</param>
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

    /// <summary>Simulates another visit to the lobby, which shows one announcement or prize each time.</summary>
    public void ComeAgain()
    {
        Do(() => MainAdBanner.Instance?.Settle());
        Do(() => LobbyScreenView.Current!.OnShown(back: false));
        Run(1);
    }

    /// <summary>Waits until adverts are allowed, and then for a banner on the home screen.</summary>
    public void WaitForBanner()
    {
        Run(40);
        ComeAgain();
        GoHome();

        // The banner is loaded, but the layout only reserves space for it on the next screen.
        Run(2);
        ComeAgain();
        GoHome();
        WaitUntil(() => FindAll<AdvertStrip>().Count > 0, 60, "There is no banner");
    }

    /// <summary>Leaves the table if it is open, and closes all dialogs that the lobby opens.</summary>
    /// <param name="wanted">The types of dialogs that should stay open.</param>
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
                // Only the dialog's button closes it, as for a gift that has to be opened.
                Tap(button.SceneObject);
                Run(0.5);
            }

            if (Shown is not LobbyScreenView)
            {
                // The button has opened the announced feature.
                Do(((ScreenView)Shown!).Back);
                WaitUntil(() => Shown is LobbyScreenView, 20, "The lobby does not come back");
            }
        }

        if (View is { } other and not LobbyScreenView)
        {
            // The announcement has opened the feature's screen.
            WaitUntil(() => Shown == other, 20, "The way home leads nowhere");
            Do(other.Back);
            GoHome(wanted);
        }
    }

    /// <summary>Leaves the table, and waits for the previous screen.</summary>
    public void Leave()
    {
        Do(() => Screen!.Back());
        WaitUntil(() => Shown is not (null or GameScreenView));
    }
}
