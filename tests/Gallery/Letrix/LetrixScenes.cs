/*
 * Builds the screens, dialogs and lobby cards of a daily word game from sample data, one public
 * method per picture. All of them go through Prepare, directly or by way of Play and PlayIn, which
 * installs a new LetrixManager for one language and submits guesses for the active word. A scene
 * then drives the game screen with Touch, opens a dialog through SampleGame.OverLobby, or shows
 * the lobby or the leaderboard. Board, Active and Word read whichever manager is current, so they
 * belong after Prepare.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class LetrixScenes
{
    /// <summary>Players who have never guessed a word see the rules first.</summary>
    public static Task FirstWord() => Play();

    public static async Task Empty()
    {
        await FirstWord();
        await Touch.Click("RulesButton");
        await Touch.Wait(0.5);
    }

    /// <summary>
    /// Two guesses are submitted, and three letters of a third stay in the row because Enter isn't
    /// pressed.
    /// </summary>
    public static async Task Typing()
    {
        await Play("crate", "moist");
        await Touch.Type("pla");
    }

    /// <summary>The keyboard has the letters of the language. A rejected word shakes.</summary>
    public static async Task Refused()
    {
        // These guesses are submitted as commands before the screen exists. Only the last word is
        // typed, so that the screen itself rejects it, and the short wait at the end catches it
        // while it still shakes.
        await PlayIn("de", "katze", "größe");
        await Touch.Type("xyäöü");
        await Touch.Click("EnterKey");
        await Touch.Wait(0.1);
    }

    /// <summary>Holding a key shows its alternative letters.</summary>
    public static async Task OtherLetters()
    {
        await PlayIn("fr", "poire");
        await Touch.Hold("KeyE");
    }

    public static async Task Found()
    {
        await Play("crate", "moist");
        // Types the solution itself, so the third guess wins whatever today's word is. Word has to
        // be read after Play, because it asks the manager that Play installs.
        await Touch.Type(Word);
        await Touch.Click("EnterKey");
        await Touch.Wait(4);
    }

    public static async Task FoundChest()
    {
        // Found has already waited four seconds after Enter, so this picture is taken after eight.
        await Found();
        await Touch.Wait(4);
    }

    public static async Task OneMoreGuess()
    {
        // Five guesses are submitted up front and the sixth is typed, so the screen handles that
        // one live.
        await Play("crate", "moist", "hound", "lumpy", "vivid");
        await Touch.Type("fjord");
        await Touch.Click("EnterKey");
        await Touch.Wait(2.5);
    }

    /// <summary>The player has bought another row, so the board is longer.</summary>
    public static async Task ExtraRow()
    {
        await OneMoreGuess();
        await Touch.Click("CoinsButton");
        await Touch.Wait(1);
        await Touch.Type("sp");
    }

    /// <summary>The card on the home screen, before and after today's words have been solved.</summary>
    public static async Task Card()
    {
        await Prepare("en-US");
        SampleGame.OpenLobby();
    }

    /// <summary>The card above the matches.</summary>
    public static async Task CardAndMatches()
    {
        await Prepare("en-US");
        await LobbyScenes.ManyMatches();
    }

    public static async Task CardWaiting()
    {
        // The empty guess is replaced by the solution in Prepare, so this board is solved with the
        // second guess.
        await Prepare("en-US", "crate", "");
        GameState.Player.LetrixStreakState = new LetrixStreakState { CurrentStreak = 7 };
        // Finishes one board after the other until none is playable. The loop only ends because
        // each command takes its board out of the playable ones, so the command has to be awaited
        // before the next query.
        while (await Letrix.GetPlayableBoard() is { } board)
        {
            var word = await Letrix.GetActiveWord(Letrix.GetGameBoardEtid(board.BoardLocEtid, "en-US"));
            await LetrixBoardFinishedCommand.Create(word!.gameBoardEtid, word.dateOffset, correctWord: true).Enqueue();
        }

        SampleGame.OpenLobby();
    }

    public static async Task Statistics()
    {
        await Prepare("en-US", "crate", "moist", "");
        var board = GameState.Player.LetrixBoardStates[Board];
        // First needs at least one word state, so the guesses in Prepare can't be left out. The
        // play time set below is 184 seconds, just over three minutes.
        var word = board.BoardWordStates.Values.First();
        (word.Finished, word.FinishedCorrectly, word.PlayTimeMs) = (true, true, 184_000);
        // The numbers agree with each other: the guess counts 1 + 4 + 11 + 13 + 6 + 2 + 1 add up
        // to the 38 completed words, which leaves 4 of the 42 played words unsolved.
        board.BoardStats = new LetrixBoardStats { WordsPlayed = 42, WordsCompleted = 38, WinStreak = 7, WinStreakBest = 12, PlayTimeBest = 48, CompletedGuessCounts = { 1, 4, 11, 13, 6, 2, 1 } };
        SampleGame.OverLobby(() => LetrixBoardStatsDialog.Display(Board, Active).WrapErrors());
        await Touch.Wait(1.5);
    }

    public static async Task Lost()
    {
        await Prepare("en-US", "crate");
        // The dialog is opened directly, so a single guess is enough and the rows needn't be used
        // up.
        SampleGame.OverLobby(() => LetrixGameOverDialog.Display(Board, Active!).WrapErrors());
    }

    public static async Task KeepPlaying()
    {
        await Prepare("en-US");
        SampleGame.OverLobby(() => LetrixGameKeepPlayingDialog.Display(Board, Active!, missedWord: "", coinCost: 0, requiresVideo: false).WrapErrors());
    }

    public static async Task KeepPlayingAfterLoss()
    {
        await Prepare("en-US");
        // Only missedWord differs from KeepPlaying, where it is empty. The cost of zero and the
        // missing video requirement are the same in both.
        SampleGame.OverLobby(() => LetrixGameKeepPlayingDialog.Display(Board, Active!, missedWord: "sheep", coinCost: 0, requiresVideo: false).WrapErrors());
    }

    public static async Task Streak()
    {
        await Prepare("en-US");
        // Only the previous streak is set. The current one keeps its default of zero, which makes
        // this a streak of 7 that has ended.
        GameState.Player.LetrixStreakState = new LetrixStreakState { PrevStreak = 7 };
        SampleGame.OverLobby(() => LetrixStreakDialog.Display().WrapErrors());
    }

    public static async Task Share()
    {
        // Three words and then the solution, which gives four rows to share.
        await Prepare("en-US", "crate", "moist", "hound", "");
        SampleGame.OverLobby(() => LetrixShareDialog.Display(Active!).WrapErrors());
    }

    /// <summary>The player has bought many additional guesses.</summary>
    public static async Task ShareLong()
    {
        // Eleven times the same word and then the solution make twelve rows. The collection
        // expression becomes the whole params array.
        await Prepare("en-US", [.. Enumerable.Repeat("moist", 11), ""]);
        SampleGame.OverLobby(() => LetrixShareDialog.Display(Active!).WrapErrors());
    }

    public static async Task Rules()
    {
        await Prepare("en-US");
        SampleGame.OverLobby(() => LetrixTutorialDialog.Display().WrapErrors());
    }

    public static async Task Announcement()
    {
        await Prepare("en-US");
        SampleGame.OverLobby(() => LetrixNewFeatureDialog.Display());
    }

    /// <summary>The player hasn't played yet, and the leaderboard is empty.</summary>
    public static async Task Leaderboard()
    {
        await Prepare("en-US");
        await ShowLeaderboard(0);
    }

    public static async Task LeaderboardFull()
    {
        await Prepare("en-US", "crate", "moist", "");
        // Prepare only submits guesses, so the result is reported here with a command of its own,
        // before the leaderboard is created.
        await LetrixBoardFinishedCommand.Create(Board, Active!.dateOffset, correctWord: true).Enqueue();
        await ShowLeaderboard(80, ownRank: 4);
    }

    /// <summary>The end of the list, which includes the player.</summary>
    public static async Task LeaderboardFarBelow()
    {
        await Prepare("en-US");
        // The view is returned with its rows already filled in, which the jump towards the end of
        // the list depends on.
        var view = await ShowLeaderboard(80, ownRank: 48);
        view.Scroller.JumpTo(49, 1, 1);
    }

    public static async Task LeaderboardPoints()
    {
        await Prepare("en-US");
        SampleGame.OverLobby(LetrixLeaderboardHelpDialog.Display);
    }

    /// <summary>
    /// Looked up at each use, because Prepare replaces the manager. A stored reference would still
    /// point to the one before.
    /// </summary>
    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    private static int Board => Letrix.EasyBoardEtid;

    /// <summary>
    /// Blocks until the query has finished, so that lambdas that aren't async can use it. It is
    /// null when the board has no active word; callers that use the null-forgiving operator rely on
    /// Prepare having found one.
    /// </summary>
    private static LetrixActiveBoardWord? Active => Letrix.GetActiveWord(Board).Result;

    private static string Word => Active!.word;

    /// <summary>Starts the word of the day, and enters these guesses.</summary>
    private static async Task Prepare(string locale, params string[] guesses)
    {
        (ServiceLocator.LetrixManager = new LetrixManager { OverrideLocale = locale }).Init();
        // Board goes through ServiceLocator, so the new manager must be installed and initialised
        // by now. The word is fetched once, which ties all guesses to the same date.
        var word = (await Letrix.GetActiveWord(Board))!;
        foreach (string guess in guesses)
        {
            // An empty guess stands for the solution: "crate", "" is one ordinary guess followed
            // by the right word. Each command is awaited, which keeps the guesses in the order of
            // the arguments.
            await LetrixSubmitWordCommand.Create(Board, guess.Length > 0 ? guess : word.word, word.dateOffset).Enqueue();
        }
    }

    private static Task Play(params string[] guesses) => PlayIn("en-US", guesses);

    private static async Task PlayIn(string locale, params string[] guesses)
    {
        // The guesses come first, so that they are already in the player's state when Setup reads
        // the board.
        await Prepare(locale, guesses);
        var screen = EngineApp.Current.Layouts.Create<LetrixGameScreen>("UI/Letrix/LetrixGameScreen", ServiceLocator.UI.SceneCanvas);
        // The layout is created directly on the canvas, so the steps of opening a screen are
        // called by hand. Their order matters: Init, then Setup with the board, then the two
        // showing calls.
        screen.Init(null!, MainScene.LetrixGameViewId);
        await screen.Setup(new LetrixGameScreen.Args { gameBoardEtid = Board });
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(1.2);
    }

    private static async Task<LetrixLeaderboardView> ShowLeaderboard(int players, int ownRank = 0)
    {
        string[] names = ["Maximiliane", "Bo", "Count Dice-a-lot", "Søren", "Grandma Jo", "Zoë", "The Wordsmith of Wensleydale"];
        string[] faces = ["fox", "panda", "unicorn", "robot"];
        var view = EngineApp.Current.Layouts.Create<LetrixLeaderboardView>("UI/Letrix/LetrixLeaderboardView", ServiceLocator.UI.SceneCanvas);
        view.Init(null!, MainScene.LetrixLeaderboardViewId);
        view.OnShowing(back: false);
        view.OnShown(back: false);
        await Touch.Wait(0.3);
        // With zero players the view stays as it is after opening, without any call to fill it.
        if (players > 0)
        {
            // Ranks start at 1, so an ownRank of 0 matches no row. Scores fall by integer
            // division: 12400, 6200, 4133 and so on. Names and faces repeat through the remainder,
            // so rank 1 is "Bo" and rank 7 is "Maximiliane".
            view.ShowLeaderboard([.. Enumerable.Range(1, players).Select(rank => new LetrixLeaderboardCellData(
                new()
                {
                    PlayerId = rank == ownRank ? GameState.Player.Id : 1_000_000 + rank,
                    ScreenName = names[rank % names.Length],
                    AvatarUrl = PlayerProfile.CannedAvatar + faces[rank % faces.Length],
                },
                12_400 / rank,
                rank))]);
        }

        return view;
    }
}
