/*
 * Moves the shipped game's clock by days or years to check what depends on the date: album events,
 * the temple cycle and the weekend deal. It also checks how XP rewards change at the maximum
 * level. xUnit creates a new instance of the class for each test, so each one starts with its own
 * ShippedGame and moves time with Wait. The managers are created without arguments and work on the
 * running game, so _game has to exist first.
 */
namespace Studio.Game.Tests;

/// <summary>The shipped game after several years, and on each day of the week.</summary>
public sealed class LaterDaysTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Albums_repeat_indefinitely_and_each_one_starts_empty()
    {
        var albums = new AlbumEventManager();
        var first = albums.GetActiveAlbumEvent()!;
        albums.GetAlbumEventState(first.EventEtid).StarsForExchangeAmount = 5;
        // Consecutive days without an album. The count returns to 0 as soon as one is active, so
        // gaps of up to 7 days are accepted at any point in the 4380 days.
        int pauses = 0;
        bool hasReturned = false;
        for (int day = 0; day < 12 * 365; day++)
        {
            _game.Wait(TimeSpan.FromDays(1));
            var album = albums.GetActiveAlbumEvent();
            pauses = album is null ? pauses + 1 : 0;
            Assert.InRange(pauses, 0, 7);
            // The year check leaves out the album's first run, which still has the 5 stars set
            // above and would fail the check for 0.
            if (album?.EventEtid == first.EventEtid && GameTime.Now.Year > 2030)
            {
                hasReturned = true;
                Assert.True(AlbumEventManager.GetEnd(album) > GameTime.Now);
                Assert.Equal(0, albums.GetAlbumEventState(first.EventEtid).StarsForExchangeAmount);
            }
        }

        // The checks for a returning album only run inside the condition, so without this flag the
        // test would pass even if the album never came back.
        Assert.True(hasReturned, "The first album never comes again");
    }

    [Fact]
    public void Album_progress_is_kept_when_the_clock_is_set_years_ahead_and_back()
    {
        var albums = new AlbumEventManager();
        var album = albums.GetActiveAlbumEvent()!;
        albums.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount = 5;
        _game.Wait(TimeSpan.FromDays(6 * 365));
        Assert.Equal(0, albums.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount);
        _game.Wait(TimeSpan.FromDays(-6 * 365));
        // Progress belongs to one run of the album, not just to its id. Reading the later run's
        // empty state must not overwrite the 5 stars of the earlier one.
        Assert.Equal(5, albums.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount);
    }

    [Fact]
    public void The_temple_still_opens_every_week_after_2038()
    {
        // Waiting for the difference lands on this exact date whatever the start time. Signed
        // 32-bit Unix seconds overflow on 19 January 2038, shortly before it.
        _game.Wait(new DateTime(2038, 2, 1, 0, 0, 0, DateTimeKind.Utc) - GameTime.Now);
        var cycles = new HashSet<int>();
        for (int week = 0; week < 4; week++)
        {
            // A new manager each week can't remember the previous cycle, so the id has to follow
            // from the game's state and clock. The set only reaches 4 if no id repeats.
            cycles.Add(new TempleManager().GetState().Id);
            _game.Wait(TimeSpan.FromDays(7));
        }

        Assert.Equal(4, cycles.Count);
    }

    [Fact]
    public void The_weekend_deal_can_only_start_from_Friday_to_Sunday()
    {
        _game.Player.PlayerStats = new() { GamesPlayed = 20 };
        var offers = new LTOManager();
        var days = new HashSet<DayOfWeek>();
        // Seven days in a row include each weekday once, so the start day doesn't matter.
        for (int day = 0; day < 7; day++)
        {
            if (offers.CanStartLto(ET.IdOf("e_lto_weekend")))
            {
                days.Add(GameTime.Now.DayOfWeek);
            }

            _game.Wait(TimeSpan.FromDays(1));
        }

        // DayOfWeek counts from Sunday = 0, so Sunday sorts before Friday (5) and Saturday (6).
        Assert.Equal([DayOfWeek.Sunday, DayOfWeek.Friday, DayOfWeek.Saturday], days.Order());
    }

    [Fact]
    public void Goals_give_gems_instead_of_XP_at_the_maximum_level()
    {
        Grant[] rewards = [Grant.OfResource(KnownETs.Xp, 20)];
        Assert.Equal(rewards, rewards.OfUse(_game.Player, GameTime.Now));
        // Enough XP to reach the maximum level. From then on the same reward of 20 XP turns into a
        // single gem, while below that level it stays unchanged.
        _game.Give([Grant.OfResource(KnownETs.Xp, 100_000_000)]);
        Assert.Equal([Grant.OfResource(KnownETs.Gems, 1)], rewards.OfUse(_game.Player, GameTime.Now));
    }
}
