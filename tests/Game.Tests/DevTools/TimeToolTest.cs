/*
 * Moves the clock with the developers' time dialog and checks what the game and its services make
 * of it. Both tests read the Offset of the one ServiceClock that is handed to the game. The first
 * test restarts the game after each move and runs CheckDay on the new day, while the second stays
 * in one session and looks at stored dates.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

/// <summary>The time tool changes the date of the game, and of the services that run inside it.</summary>
public sealed class TimeToolTest : IDisposable
{
    private readonly ServiceClock _clock = new(new Calendar());
    private readonly StartedGame _game;

    public TimeToolTest() => _game = new(time: _clock, isForDevelopers: true);

    private static long Season => ServiceLocator.Leagues.Service.CurrentSeason;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_game_and_its_services_can_move_weeks_ahead_and_back_in_time()
    {
        _game.StartAtHome(matches: 250);
        // Remembered so that the season can be compared twice: it must be higher four weeks ahead,
        // and the same again after the reset.
        long season = Season;
        CheckDay();

        var tool = OpenTool();
        for (int week = 0; week < 4; week++)
        {
            // Each tap moves the clock by a week, so four taps give 4 * 7 = 28 days.
            _game.Tap(tool.DaySelector.OuterRightText.SceneObject);
        }

        Assert.Equal(TimeSpan.FromDays(28), _clock.Offset);
        Restart();
        Assert.True(Season > season, $"The leagues stay in season {season}");
        CheckDay();
        // The amount is set while the clock is ahead and must survive both the reset and the
        // restart.
        Change(KnownETs.Gems, 77);

        OpenTool();
        _game.Tap("ResetButton");
        Assert.Equal(TimeSpan.Zero, _clock.Offset);
        Restart();
        Assert.Equal((season, 77), (Season, GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true)));
        CheckDay();
        // A change made after the return must survive a restart as well, although the 77 gems were
        // stored at a date four weeks later.
        Change(KnownETs.Gems, 78);
        Restart();
        Assert.Equal(78, GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Resetting_the_time_only_moves_dates_that_were_set_while_the_clock_was_ahead()
    {
        _game.StartAtHome(matches: 42);
        var soon = GameTime.Now.AddDays(2);
        _game.Do(() => GameState.Player.LeagueBooster = new() { Expiration = Timestamp.FromDateTime(soon) });
        var tool = OpenTool();
        _game.Tap(tool.DaySelector.Input.SceneObject);
        // With the whole text selected, the typed 1 replaces the old number instead of being added
        // to it.
        _game.Do(() => tool.DaySelector.Input.Select(0, tool.DaySelector.Input.Text.Length));
        _game.Host.PostText("1");
        _game.Run(0.1);
        // Typing alone doesn't move the clock. The number takes effect when the tap on the hour
        // field takes the focus away.
        Assert.Equal(TimeSpan.Zero, _clock.Offset);
        _game.Tap(tool.HourSelector.Input.SceneObject);
        Assert.Equal(TimeSpan.FromDays(1), _clock.Offset);

        // This date is set while the clock is one day ahead. If the test begins on day 0, the
        // booster ends on day 2 and this date is day 3. The reset takes one day off this date
        // only, so both end up on day 2.
        _game.Do(() => GameState.Player.AdFreeDate = Timestamp.FromDateTime(soon.AddDays(1)));
        _game.Tap("ResetButton");
        _game.Run(1);
        Assert.Equal((soon, soon), (GameState.Player.LeagueBooster.Expiration.ToDateTime(), GameState.Player.AdFreeDate.ToDateTime()));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Checks that the game and the services agree on the time, that events are running, and that resources don't regenerate more slowly than usual.
    /// </summary>
    private void CheckDay()
    {
        Assert.Equal(_clock.GetUtcNow().UtcDateTime, GameTime.Now, TimeSpan.FromMinutes(5));
        Assert.Equal(GameTime.Now, ServiceLocator.Time.GetGameTime(), TimeSpan.FromSeconds(1));
        _game.WaitUntil(() => ServiceLocator.Events.GetActiveEvents().Count > 0, 20, "No event runs");
        Assert.DoesNotContain(ServiceLocator.Events.GetActiveEvents(), timed => timed.HasEnded);
        foreach (var resource in GameState.Player.GetEntityTemplatesByTag(EntityTag.RegeneratingResource, includeAbstract: false))
        {
            // An empty resource has to regenerate, so the wait for the next unit can be measured.
            // It must not exceed one normal interval, as it could if a start time from a later
            // date were kept. The range also accepts -1.
            Change(resource.EntityTemplateId, 0);
            _game.Run(1);
            int most = resource.Components.Resource.RegenerateResourceSeconds;
            Assert.InRange(_game.Do(() => ServiceLocator.RegeneratingResourceManager.GetSecondsUntilNextResource(resource.EntityTemplateId)), -1, most);
        }
    }

    private TimeTestDialog OpenTool()
    {
        _game.Open(TimeTestDialog.Display);
        _game.WaitUntil(() => _game.Top is TimeTestDialog);
        return (TimeTestDialog)_game.Top!;
    }

    private void Restart()
    {
        _game.Reopen();
        _game.Start();
        _game.Run(2);
    }

    /// <summary>
    /// The amount is set by a queued command, and Finish runs the game until it is done, so callers
    /// can check or restart right away.
    /// </summary>
    private void Change(int resource, int amount) => _game.Finish(() => AdminCommand.SetResource(resource, amount).Enqueue());
}
