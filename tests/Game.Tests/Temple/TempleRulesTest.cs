/*
 * Tests the temple's rules without taps, by sending its commands and moving the clock. Reading
 * State is not passive: it fetches the state for the present time, and if a new cycle is due, that
 * cycle begins with its one pickaxe. Pickaxes only counts what the player has, so the order in
 * which the two are read matters. Open moves the schedule so that a cycle began 100 seconds ago;
 * tests then wait by Duration or RecurDuration to reach the closed time or the next cycle.
 */
namespace Studio.Game.Tests;

public sealed class TempleRulesTest : IDisposable
{
    private readonly ShippedGame _game = new();

    private TempleState State => TempleManager.GetState(_game.Player, GameTime.Now);

    private int Pickaxes => _game.Have(KnownETs.ResourceTemplePickaxe);

    private static TempleSchedule Schedule => TempleManager.GetEntityTemplate()!.Components.Temple.Schedule;

    public void Dispose() => _game.Dispose();

    /// <summary>Open for 40 out of every 100 seconds, including both ends.</summary>
    [Theory]
    [InlineData(110, 100, true)]
    [InlineData(140, 100, true)]
    [InlineData(141, 100, false)]
    [InlineData(199, 100, false)]
    [InlineData(200, 200, true)]
    [InlineData(-70, -100, true)]
    [InlineData(-1, -100, false)]
    // A cycle still starts on the exact second after many years.
    [InlineData(300_000_099, 300_000_000, false)]
    public void The_temple_opens_and_closes_on_schedule(long second, long start, bool isOpen)
    {
        (Schedule.StartTime, Schedule.Duration, Schedule.RecurDuration) = (1_000_000_000, 40, 100);
        // The bounds are those of the latest cycle to start, even after it has closed: second 141
        // still gives 100 to 140. Times before the first start must round down, so -70 falls in
        // the cycle that starts at -100, not at 0.
        Assert.Equal(isOpen, TempleManager.GetStartEndTime(DateTimeExtensions.FromUnixTime(1_000_000_000 + second), out var from, out var to));
        Assert.Equal((1_000_000_000 + start, 1_000_000_040 + start), ((long)from.ToUnixTime(), (long)to.ToUnixTime()));
    }

    [Fact]
    public void Hidden_gems_never_overlap_and_change_places_each_cycle()
    {
        var seen = new HashSet<string>();
        for (int cycle = 1_767_254_400; cycle < 1_767_254_400 + 200 * 604_800; cycle += 604_800)
        {
            var boards = TempleBoard.LayOut(TempleState.Begin(cycle));
            // The number of tiles that hide gems at each door, which is also the fewest pickaxes
            // that complete it.
            Assert.Equal([2, 4, 4, 6, 8], boards.Select(board => board.Gems.Sum(gem => gem.Cells.Count())));
            Assert.All(boards, board => Assert.Distinct(board.Gems.SelectMany(gem => gem.Cells)));
            Assert.All(boards, board => Assert.All(board.Gems.SelectMany(gem => gem.Cells), cell => Assert.True(cell.Row < board.GridSize && cell.Column < board.GridSize)));
            string Describe(TempleBoard[] all) => string.Join(' ', all.SelectMany(board => board.Gems));
            Assert.Equal(Describe(boards), Describe(TempleBoard.LayOut(TempleState.Begin(cycle))));
            seen.Add(Describe(boards));
        }

        // Two cycles may look alike by chance, so up to five repeats in 200 are accepted.
        Assert.InRange(seen.Count, 195, 200);
    }

    /// <summary>A cycle may be in progress on players' devices, so its gems must stay in place on every platform and after every update.</summary>
    [Theory]
    [InlineData(true, "10 10,12 12 20,10 02,00,10")]
    [InlineData(false, "01 11,00 20 12,02 10,01,22")]
    public void The_gem_positions_of_a_given_cycle_never_change(bool hasOwnShuffle, string places)
    {
        // Boards are separated by spaces and gems by commas, with row and column as digits:
        // "10,12" is a board with gems at row 1, columns 0 and 2.
        var boards = TempleBoard.LayOut(new() { Id = 1_798_099_200, HasOwnShuffle = hasOwnShuffle });
        Assert.Equal(places, string.Join(' ', boards.Select(board => string.Join(',', board.Gems.Select(gem => $"{gem.Row}{gem.Column}")))));
    }

    [Fact]
    public async Task Each_broken_tile_costs_one_pickaxe_and_a_completed_door_pays_once()
    {
        Open();
        Assert.Equal(1, Pickaxes);
        var gem = TempleBoard.LayOut(State)[0].Gems.Single();
        var cells = gem.Cells.ToList();
        await Break(cells[0]);
        await Break(cells[0]);
        await Break(cells[1]);
        // The only pickaxe went into the first blow. TilesCleared holds row and column as separate
        // numbers, so 2 entries are one tile.
        Assert.Equal((0, 2), (Pickaxes, State.TilesCleared.Count));
        Assert.Empty((await TempleDoorCompleteCommand.Create().Enqueue()).Given);

        _game.Give([PlayerGame.Grant(KnownETs.ResourceTemplePickaxe, 3)]);
        // Now there are pickaxes, so the blow can only be refused because the tile is already
        // broken.
        await Break(cells[0]);
        Assert.Equal(3, Pickaxes);
        int gems = _game.Gems;
        await Break(cells[1]);
        var given = (await TempleDoorCompleteCommand.Create().Enqueue()).Given;
        Assert.Equal(gems + Assert.Single(given).GrantAmount, _game.Gems);
        Assert.Empty((await TempleDoorCompleteCommand.Create().Enqueue()).Given);
        Assert.Equal((2, 1, 0), (Pickaxes, State.DoorsCompleted, State.TilesCleared.Count));
    }

    [Fact]
    public async Task A_clock_that_was_temporarily_ahead_costs_no_temple_progress_or_pickaxes()
    {
        Open();
        State.DoorsCompleted = 3;
        _game.Give([PlayerGame.Grant(KnownETs.ResourceTemplePickaxe, 6)]);
        int cycle = State.Id;
        Assert.Equal(0, TempleManager.GetState(_game.Player, GameTime.Now.AddDays(30)).DoorsCompleted);
        // This must come before State is read again, as that brings back the old cycle with its 7
        // pickaxes. The tuple below reads State first for the same reason.
        Assert.Equal(1, Pickaxes);
        Assert.Equal((cycle, 3, 7), (State.Id, State.DoorsCompleted, Pickaxes));
        await Break(TempleBoard.LayOut(State)[3].Gems[0].Cells.First());
        Assert.Equal(6, Pickaxes);
    }

    [Fact]
    public async Task At_most_five_pickaxes_can_be_bought_and_only_with_enough_gems()
    {
        Open();
        for (int i = 0; i < 7; i++)
        {
            await TemplePurchasePickaxeCommand.Create(rv: false, KnownETs.Gems, 10, 1).Enqueue();
        }

        // Seven purchases would cost 70 of the 100 gems, so it is the limit that stops them: five
        // are bought, and with the first pickaxe that makes 6.
        Assert.Equal((50, 6), (_game.Gems, Pickaxes));
        // Clearing the count lifts the limit, so the next purchase can only fail for lack of gems.
        State.PickaxesPurchased = 0;
        await TemplePurchasePickaxeCommand.Create(rv: false, KnownETs.Gems, 51, 1).Enqueue();
        Assert.Equal((50, 6), (_game.Gems, Pickaxes));
        Assert.Single((await TemplePurchasePickaxeCommand.Create(rv: true, 0, 0, 1).Enqueue()).Given);
        Assert.Equal((50, 7, GameTime.Now.AddHours(24)), (_game.Gems, Pickaxes, State.RvCooldownTimestamp.ToDateTime()));
    }

    [Fact]
    public async Task A_new_temple_cycle_starts_with_one_pickaxe_and_ignores_a_late_reset()
    {
        Open();
        _game.Give([PlayerGame.Grant(KnownETs.ResourceTemplePickaxe, 6)]);
        await Break((0, 0));
        int last = State.Id;
        _game.Wait(TimeSpan.FromSeconds(Schedule.RecurDuration));
        // State is not read first: the command itself must begin the new cycle, and then spend its
        // one pickaxe.
        await Break((1, 1));
        Assert.Equal((0, last + Schedule.RecurDuration), (Pickaxes, State.Id));
        Assert.Equal([1, 1], State.TilesCleared);

        // This cycle has already begun. A second reset would show as 1 pickaxe and no broken
        // tiles.
        await TempleResetCommand.Create(new() { Id = State.Id }).Enqueue();
        Assert.Equal(0, Pickaxes);
        Assert.Equal([1, 1], State.TilesCleared);
    }

    [Fact]
    public async Task A_pickaxe_from_a_video_that_ends_after_closing_is_kept_for_the_next_temple_cycle()
    {
        Open();
        _game.Give([PlayerGame.Grant(KnownETs.ResourceTemplePickaxe, 6)]);
        _game.Wait(TimeSpan.FromSeconds(Schedule.Duration));
        int gems = _game.Gems;
        await TemplePurchasePickaxeCommand.Create(rv: false, KnownETs.Gems, 10, 1).Enqueue();
        Assert.Equal(gems, _game.Gems);
        Assert.Single((await TemplePurchasePickaxeCommand.Create(rv: true, 0, 0, 1).Enqueue()).Given);
        _game.Wait(TimeSpan.FromSeconds(Schedule.RecurDuration - Schedule.Duration));
        // Reading State begins the next cycle: it has 1 pickaxe of its own and the 1 from the
        // video, while the 7 of the old cycle are gone.
        _ = State;
        Assert.Equal(2, Pickaxes);
        _game.Wait(TimeSpan.FromSeconds(Schedule.RecurDuration));
        _ = State;
        Assert.Equal(1, Pickaxes);
    }

    [Fact]
    public async Task Tiles_cannot_be_broken_while_the_temple_is_closed()
    {
        Open();
        _game.Wait(TimeSpan.FromSeconds(Schedule.Duration));
        await Break((0, 0));
        Assert.Equal((1, 0), (Pickaxes, State.TilesCleared.Count));
    }

    private void Open()
    {
        // The start lies 100 seconds back, so Duration must be at least that long for the temple
        // to be open.
        Schedule.StartTime = (long)GameTime.Now.ToUnixTime() - 100;
        _ = State;
    }

    /// <summary>
    /// A refused blow also completes without an exception, so tests look at the pickaxes and tiles
    /// to tell.
    /// </summary>
    private static Task Break((int Row, int Column) cell) => TempleBreakTileCommand.Create(cell.Row, cell.Column, 1).Enqueue();
}
