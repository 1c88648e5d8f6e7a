/*
 * Measures in engine time how long the match end holds up a player who taps as soon as possible.
 * TapOn does the work: it polls for a reachable button that leads on, taps it, records its name
 * and returns the seconds until the given condition holds. The first test fills the player record
 * with running events before the table opens, so that the sequence has all its stages to show. The
 * others open prepared scenes.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>How long the end of a match delays players who want to continue.</summary>
public sealed class MatchEndPaceTest : IDisposable
{
    /// <summary>
    /// Used as the current win streak in the player's statistics.
    /// </summary>
    private const int Wins = 3;

    /// <summary>
    /// The order is a priority: if several buttons can be reached at once, TapOn takes the first in
    /// this list.
    /// </summary>
    private static readonly string[] _waysOn = ["CollectButton", "ContinueButton", "TapButton", "ClimbButton"];

    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_match_end_takes_at_most_six_seconds_with_all_features_unlocked()
    {
        _game.Do(() =>
        {
            SampleLeague.Join();
            var player = GameState.Player;
            player.PlayerStats = new() { GamesPlayed = 60, CurrentWinStreak = Wins };
            var season = ServiceLocator.ZomperSeasons.GetState();
            season.CurrentDivision = 7;
            season.CurrentSeasonResults.Add([true, true, false]);
            // The race began two hours ago and ends in 17, so it is running when the match ends.
            player.RaceModeState = new()
            {
                TierIndex = 3,
                BotIds = { 1003, 1014, 1025, 1036 },
                StartedAt = Timestamp.FromDateTime(GameTime.Now.AddHours(-2)),
                EndsAt = Timestamp.FromDateTime(GameTime.Now.AddHours(17)),
            };
            var albums = ServiceLocator.AlbumEventManager;
            // Marks the album's introduction as seen, so that it doesn't count as new.
            albums.GetAlbumEventState(albums.GetActiveAlbumEvent()!.EventEtid).EventIntroPopupSeen = true;
            return MatchEndScenes.OpenTable(5150, 4300);
        });
        var seen = new HashSet<string>();
        double seconds = TapOn(() => _game.Find("RematchButton") is not null, seen);
        // Of the four buttons only ClimbButton may be missing. Without this check, a stage that
        // never appeared would make the sequence look fast.
        Assert.Equal(["ClimbButton"], _waysOn.Except(seen));
        Assert.InRange(seconds, 0, 6);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_level_bar_finishes_counting_before_the_season_panel_appears()
    {
        _game.Open(MatchEndScenes.Everything);
        _game.WaitUntil(() => _game.FindAll<ZomperSeasonsPanel>().Count > 0);
        // The label is read as soon as the panel exists, so a bar that is still counting would
        // show a smaller number.
        Assert.Equal("150/570", _game.Find<MatchEndSequence>().Level.Bar.Label!.Text);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The moments at which the panel opens, the cups fly, the player's row is lifted, and the row moves up.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.9)]
    [InlineData(1.6)]
    [InlineData(2.2)]
    public void A_tap_skips_the_league_climb_animation_at_any_moment(double moment)
    {
        _game.Open(LeagueScenes.Climb);
        _game.Run(moment);
        // Nobody looks at the names here, so an empty set is passed. The panel must be gone within
        // half a second of the first chance to tap.
        Assert.InRange(TapOn(() => _game.FindAll<LeagueClimbPanel>().Count == 0, []), 0, 0.5);
        // Gives animations that were cut short time to finish, so that errors they cause late are
        // noticed.
        _game.Run(3);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Taps every button that leads on as soon as it can be reached.</summary>
    /// <returns>The number of seconds that it took.</returns>
    private double TapOn(Func<bool> isThere, HashSet<string> seen)
    {
        double start = _game.Engine.Clock.RealTime;
        while (!isThere())
        {
            // A sequence that gets stuck fails after 60 seconds and names what is on top, instead
            // of looping forever.
            Assert.True(_game.Engine.Clock.RealTime - start < 60, $"It goes no further than {_game.Top}");
            if (_waysOn.FirstOrDefault(_game.CanReach) is { } way)
            {
                seen.Add(way);
                _game.TapAt(TouchedGame.MiddleOf(_game.Find(way)!));
            }

            // The game moves on by 0.05 seconds per round, which is also the precision of the
            // result.
            _game.Run(0.05);
        }

        return _game.Engine.Clock.RealTime - start;
    }
}
