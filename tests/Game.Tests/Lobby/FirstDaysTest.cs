using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A new player goes from match to match, and only where the game leads.</summary>
public sealed class FirstDaysTest : IDisposable
{
    private const int Matches = 50;

    /// <summary>So many matches after its opening the player has heard of a feature.</summary>
    private const int Latest = 3;

    /// <summary>The tutorials and dialogs that tell of something new, and after how many matches that opens. Seasons of achievements come by the calendar.</summary>
    private static readonly (string Name, int Opening)[] _news =
    [
        ("LetrixNewFeatureDialog", 0), ("e_ftue_tiles", 1), ("ChestHelpDialog", 1), ("DailyCards", 2), ("e_ftue_achievements", 3), ("e_ftue_leagues", 4), ("DailyGoals", 5), ("SuggestedMatches", 5),
        ("e_ftue_teams", 8), ("Leaderboards", 8), ("AlbumEventIntroDialog", 10), ("e_ftue_events", 12), ("Boards", 12), ("WeekEvents", 12),
        ("ScoreEvents", 12), ("DuelJourney", 14), ("DailyTasks", 16), ("Decoration", 18), ("SoloChallenge", 20), ("PickPrizeNewFeatureDialog", 22), ("ZomperSeasons", 25),
        ("HardBots", 25), ("Temple", 28), ("PlayOffs", 31), ("PiggyBankDialog", 34), ("RaceMode", 37), ("RankingChallenge", 40), ("SkipIts", 45),
    ];

    /// <summary>What leads on, the most wanted first.</summary>
    private static readonly string[] _waysOn =
    [
        "GreatButton", "CollectButton", "ClaimButton", "ClaimPage", "ClaimAlbum", "GoButton", "GoToAlbum", "ActionButton", "OpenButton", "GotItButton", "Continue", "ContinueButton",
        "DoneButton", "TapButton", "CloseButton",
    ];

    private readonly StartedGame _game = new();

    /// <summary>What has come up by itself, and after how many matches.</summary>
    private readonly List<(string Name, int Match)> _story = [];

    public void Dispose() => _game.Dispose();

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    private bool IsHome => LobbyScreenView.Current is { State: ScreenState.Shown } lobby && lobby.TabContainer.ActiveTab == lobby.HomeTabButton && _game.Top is null && !ServiceLocator.UXScripts.IsScriptActive;

    [Fact]
    public void Each_feature_is_announced_soon_after_it_opens_and_nothing_new_follows_before_the_next_match()
    {
        _game.StartFirstMatch();
        _game.Leave();
        while (_game.FollowTutorial())
        {
            // It leads to the next match.
        }

        _game.WaitForTable();
        _game.Leave();
        while (GamesPlayed < Matches)
        {
            FinishMatch();
            ComeHome();
        }

        var heard = _news.Select(news => (news.Name, news.Opening, Told: _story.Where(told => told.Name == news.Name).Select(told => told.Match).ToList())).ToList();
        Assert.All(heard, news => Assert.True(
            news.Told is [var match] && match >= news.Opening && match <= news.Opening + Latest, $"{news.Name} opens after {news.Opening} matches, and was told after {string.Join(", ", news.Told)}"));
        Assert.All(heard.GroupBy(news => news.Told[0]), visit => Assert.Single(visit));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Wins two matches of three. The end of each has a panel, on which the ladder of wins introduces itself.</summary>
    private void FinishMatch()
    {
        _game.Do(async () =>
        {
            string id = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, -1, "fox", "Mia", 0, "classic"))!;
            bool isWon = GamesPlayed % 3 != 0;
            await SampleGame.PlayTurns(id, isWon ? 5100 : 4000, isWon ? 4000 : 5100);
            await ResolvedMatchCommand.Create(id, new() { TotalPointsWon = 5100, DidWin = isWon }, new() { TotalPointsWon = 4000, DidWin = !isWon }).Enqueue();
            if (Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder))
            {
                FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            }
        }).WrapErrors();
        _game.Run(0.1);
        _game.ComeAgain();
    }

    private void ComeHome()
    {
        string last = "";
        for (int taps = 0; ; taps++)
        {
            string now = ServiceLocator.UXScripts.ActiveDriver?.ScriptName ?? _game.Top?.BaseParameters.AssetName.Split('/')[^1] ?? "";
            if (now != last && now.Length > 0)
            {
                _story.Add((now, GamesPlayed));
            }

            last = now;
            if (IsHome)
            {
                return;
            }

            Assert.True(taps < 100, $"It goes no further than {_game.Top} {string.Join('\n', _story)}");
            if (!_game.FollowTutorial() && !_game.TapAny(_waysOn))
            {
                if (_game.Top is not null || LobbyScreenView.Current is null)
                {
                    _game.PressBack();
                }
                else
                {
                    _game.TapAny("HomeTabButton");
                }
            }

            _game.Run(0.5);
        }
    }
}
