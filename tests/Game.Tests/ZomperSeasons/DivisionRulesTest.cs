/*
 * Checks when a season ends and what that changes, using the shipped divisions and a fresh player
 * for each test case. Results go in either directly through the seasons manager or through the
 * command that resolves a match. Two further tests cover what players are shown: the result dialog
 * in the top division, and the goal displayed before a match, which is compared with the rules by
 * playing the season on.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>How seasons end, with the shipped divisions.</summary>
public sealed class DivisionRulesTest : IDisposable
{
    private readonly ShippedGame _game = new();
    private readonly ZomperSeasonsManager _seasons = new();

    private ZomperSeasonsState State => _seasons.GetState(_game.Player);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The last letter of a row is the match that decides the season, unless the outcome is None.
    /// In "WWWWWLLL" five wins are enough for promotion, but play goes on while eight wins are
    /// possible; the third loss leaves at most seven, so the season ends as Promoted.
    /// </summary>
    [Theory]
    [InlineData(0, "WWWWWLL", ZomperSeasonsOutcome.None, 10)]
    [InlineData(0, "WWWWWLLL", ZomperSeasonsOutcome.Promoted, 9)]
    [InlineData(0, "WWWWWWWW", ZomperSeasonsOutcome.Champion, 9)]
    [InlineData(0, "LLLLLLLLLL", ZomperSeasonsOutcome.Remain, 10)]
    [InlineData(9, "LLLLLLLL", ZomperSeasonsOutcome.None, 9)]
    [InlineData(9, "LLLLLLLLL", ZomperSeasonsOutcome.Relegated, 10)]
    [InlineData(8, "LLLWWWLLLL", ZomperSeasonsOutcome.Remain, 8)]
    [InlineData(5, "WWWWWWLWL", ZomperSeasonsOutcome.Promoted, 4)]
    [InlineData(10, "WWWWWLLWWL", ZomperSeasonsOutcome.Promoted, 9)]
    [InlineData(1, "LLLLLL", ZomperSeasonsOutcome.Relegated, 2)]
    [InlineData(1, "WWWWWWWWLL", ZomperSeasonsOutcome.Remain, 1)]
    [InlineData(1, "LWWWWWWWWW", ZomperSeasonsOutcome.Champion, 1)]
    public void A_season_ends_as_soon_as_its_outcome_is_decided(int division, string results, ZomperSeasonsOutcome outcome, int next)
    {
        // Division 0 is played as division 10: without an outcome it reads back as 10, and a
        // promotion leads to 9.
        State.CurrentDivision = division;

        int gems = _game.Gems;
        foreach (char result in results)
        {
            // Checked before each result is recorded, so a season that ends one match too early
            // fails here.
            Assert.Equal(ZomperSeasonsOutcome.None, State.PendingSeasonOutcome);
            _seasons.RecordMatchResult(_game.Player, result == 'W');
        }

        Assert.Equal((outcome, next), (State.PendingSeasonOutcome, State.CurrentDivision));
        // The end of a season empties its list of results, while an undecided season keeps them.
        Assert.Equal(outcome == ZomperSeasonsOutcome.None ? results.Length : 0, State.CurrentSeasonResults.Count);
        // A champion also counts as promoted, even in division 1, where the division stays the
        // same.
        Assert.Equal(
            (outcome is ZomperSeasonsOutcome.Promoted or ZomperSeasonsOutcome.Champion ? 1 : 0, outcome == ZomperSeasonsOutcome.Relegated ? 1 : 0, outcome == ZomperSeasonsOutcome.Champion ? 1 : 0),
            (State.TimesPromoted, State.TimesRelegated, State.TimesChampion));
        Assert.Equal(gems + 2 * State.TimesPromoted, _game.Gems);
    }

    /// <summary>A player who gives up while ahead has lost, whatever the points.</summary>
    [Theory]
    [InlineData(4000, 3000, false)]
    [InlineData(3000, 4000, true)]
    public async Task The_season_counts_the_declared_winner_regardless_of_points(int points, int others, bool hasWon)
    {
        // The command is not handed a manager, so the one that this test reads from is registered
        // first.
        ServiceLocator.ZomperSeasons = _seasons;
        (_game.Player.PlayerStats ??= new()).GamesPlayed = 30;
        string id = await SampleGame.BeginBotMatch();

        await ResolvedMatchCommand.Create(id, new() { TotalPointsWon = points, DidWin = hasWon }, new() { TotalPointsWon = others, DidWin = !hasWon }).Enqueue();

        Assert.Equal([hasWon], State.CurrentSeasonResults);
    }

    [Fact]
    public void The_season_result_shows_no_promotion_from_the_top_division()
    {
        using var game = new ScreenGame();
        game.Open(DivisionScenes.RemainedChampion);
        game.Run(2);
        var end = game.Find<ZomperSeasonsSeasonCompletedDialog>();
        // The prize is still shown although the arrow is hidden.
        Assert.Equal(("You stay at the very top!", false, true), (end.OutcomeText.Text, end.PromotedArrow.ActiveSelf, end.PrizePlace.ActiveSelf));
    }

    /// <summary>The goal that is shown before a match must agree with the rules.</summary>
    [Fact]
    public void Winning_the_displayed_number_of_matches_reaches_the_displayed_season_goal()
    {
        foreach (var config in _seasons.GetTuning()!.Divisions)
        {
            // Stops short of the full length, so at least one match is left to play.
            for (int played = 0; played < ZomperSeasonsManager.SeasonLength; played++)
            {
                for (int wins = 0; wins <= played; wins++)
                {
                    var state = new ZomperSeasonsState { CurrentDivision = config.Division };
                    state.CurrentSeasonResults.Add(Enumerable.Range(0, played).Select(match => match < wins));
                    if (ZomperSeasonsManager.EvaluateSeasonEnd(state, config) != ZomperSeasonsOutcome.None)
                    {
                        // The season is already decided here, so there is no goal to display.
                        continue;
                    }

                    var (goal, needed) = ZomperSeasonsOutlook.Find(config, wins, played);
                    int left = ZomperSeasonsManager.SeasonLength - played;
                    Assert.InRange(needed, goal == ZomperSeasonsOutcome.None ? 0 : 1, left);
                    // Without a goal there is nothing to play out, and only the range above is
                    // checked.
                    Assert.Equal(goal, goal == ZomperSeasonsOutcome.None ? goal : PlayOn(state, config, needed, left));
                }
            }
        }
    }

    /// <summary>Plays the rest of the season, with all losses before the wins.</summary>
    private static ZomperSeasonsOutcome PlayOn(ZomperSeasonsState state, ZomperSeasonsDivision config, int wins, int left)
    {
        var outcome = ZomperSeasonsOutcome.None;
        for (int match = 0; match < left && outcome == ZomperSeasonsOutcome.None; match++)
        {
            // With four matches left and three wins needed, match 0 is lost and matches 1 to 3 are
            // won. If the early losses decide the season, the loop stops with that outcome and the
            // caller's comparison fails.
            state.CurrentSeasonResults.Add(match >= left - wins);
            outcome = ZomperSeasonsManager.EvaluateSeasonEnd(state, config);
        }

        return outcome;
    }
}
