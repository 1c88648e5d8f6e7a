/*
 * Checks that RegeneratingResourceManager refills a spent resource over time, including time spent
 * away, and schedules a notification for when it is full. The constructor sets up an energy
 * resource that starts at 5 and regenerates up to 5, with a separate hard maximum of 20. Tests
 * adjust the template or the player first and then call Init. After that, _game.Wait moves the
 * clock, and the manager catches up on the next Update.
 */
using Google.Protobuf.WellKnownTypes;
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public sealed class RegenerationTest : IDisposable
{
    private const int Energy = 61;
    private const int Period = 600;
    private readonly EntityTemplate _energy = Resource(Energy, max: 20, initial: 5);
    private readonly PlayerGame _game;
    private readonly RegeneratingResourceManager _manager = new();

    public RegenerationTest()
    {
        _energy.Tags.Add(EntityTag.RegeneratingResource);
        _energy.Components.Resource.RegenerateResourceSeconds = Period;
        _energy.Components.Resource.RegenerateResourceMaxAmount = 5;
        _game = new PlayerGame(("e_energy", _energy));
        // Nine zeros turn the seconds into nanoseconds, which sets the synchronized time to the
        // game's start.
        ServiceLocator.Time.Synchronize($"{(long)Start.ToUnixTime()}000000000");
        GameState.LoadComplete = true;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Spent_units_regenerate_one_per_period_until_the_resource_is_full()
    {
        _manager.Init();
        Spend(2);
        Assert.Equal(Period, _manager.GetSecondsUntilNextResource(Energy));

        _game.Wait(TimeSpan.FromSeconds(180));
        // Spending again doesn't restart the running timer: 600 - 180 = 420 seconds are left.
        Spend(1);
        Assert.Equal(420, _manager.GetSecondsUntilNextResource(Energy));

        // Passes the 420 seconds and a few more, so exactly one unit is added to the 2 that were
        // left.
        Frames(425);
        Assert.Equal(3, _game.Have(Energy));
        _game.Wait(TimeSpan.FromSeconds(Period * 10));
        // One update covers all ten elapsed periods but stops at 5; -1 means that nothing is
        // regenerating.
        Frames(1);
        Assert.Equal((5, -1), (_game.Have(Energy), _manager.GetSecondsUntilNextResource(Energy)));
    }

    [Fact]
    public void A_resource_regenerates_up_to_its_cap_while_the_player_is_away()
    {
        _game.Player.Wallet[Energy] = 1;
        _energy.Components.Resource.RegenerateResourceAmount = 3;
        _game.Player.RegeneratingResourceState[Energy] = Timestamp.FromDateTime(Start.AddDays(-1));

        _manager.Init();

        // A day holds 144 periods, but only two are used: 1 becomes 4, still below the cap of 5,
        // and then 7. The last step may pass the cap.
        Assert.Equal(7, _game.Have(Energy));
        // The timer advances only by the two periods used, not to the present.
        Assert.Equal(Start.AddDays(-1).AddSeconds(2 * Period), _game.Player.RegeneratingResourceState[Energy].ToDateTime());
    }

    [Fact]
    public void A_resource_without_a_regeneration_timer_starts_one()
    {
        _game.Player.Wallet[Energy] = 0;
        _manager.Init();
        // Nothing is credited for the past; the first unit is a full period away.
        Assert.Equal((0, Period), (_game.Have(Energy), _manager.GetSecondsUntilNextResource(Energy)));
    }

    [Fact]
    public void A_notification_is_scheduled_for_when_a_resource_is_full_again()
    {
        _energy.Components.Resource.RegenerateResourceAmount = 2;
        _energy.Components.Resource.RegenerateResourceReachedMaxNotification = new()
        {
            Notifications = { new RegeneratingResourceNotification() },
        };
        _manager.Init();
        _manager.ScheduleLocalNotifications();
        Assert.Empty(ServiceLocator.LocalNotifs.PendingNotifications);

        Spend(3);
        _manager.ScheduleLocalNotifications();
        // 2 units are left, and steps of 2 lead to 4 and then 6, so reaching 5 takes two periods.
        Assert.Equal(2 * Period, Assert.Single(ServiceLocator.LocalNotifs.PendingNotifications).TimeOffsetSeconds);
    }

    private static void Spend(int amount) => GrantResourceCommand.Create(Energy, -amount, "test", null).Enqueue();

    /// <summary>
    /// Updates once per simulated second, as a running game would, instead of in one jump.
    /// </summary>
    private void Frames(int seconds)
    {
        for (int i = 0; i < seconds; i++)
        {
            _game.Wait(TimeSpan.FromSeconds(1));
            _manager.Update();
        }
    }
}
