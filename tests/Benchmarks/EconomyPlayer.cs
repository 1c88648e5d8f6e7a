/*
 * Simulates a player's first sixty days in a ShippedGame and keeps the results for comparison.
 * Play sets up the game in Begin, then moves the clock from visit to visit with GoTo; Visit takes
 * gifts, watches videos if the player does so, plays matches and takes the prizes after each. Gems
 * are gathered along the way by an analytics handler, whereas level, streak, dice and win rate are
 * read from the player at the end. The methods share _game and _day, so they only work while Play
 * is running.
 */
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>Plays a number of matches on each of sixty days, using the game's own commands, and collects everything that is free.</summary>
internal sealed partial class EconomyPlayer(string name, int matchesADay)
{
    public const int Days = 60;
    private const int MatchesOfVisit = 4;
    private const int MostVisits = 5;
    private static readonly TimeSpan _match = TimeSpan.FromMinutes(3.5);

    /// <summary>A Monday on which an album starts.</summary>
    private static readonly DateTime _start = new(2027, 4, 5, 8, 0, 0, DateTimeKind.Utc);

    private readonly List<int> _worlds = [];
    private ShippedGame _game = null!;
    private int _day;

    public string Name => name;

    /// <summary>Number of matches that the player abandons after one turn each day, in addition to those that are played.</summary>
    public int LeftADay { get; init; }

    public bool WatchesVideos { get; init; }

    public int Level { get; private set; }

    /// <summary>Share of wins among the matches that were played to the end.</summary>
    public double WinRate { get; private set; }

    public int LongestStreak { get; private set; }

    /// <summary>The days on which worlds were completed.</summary>
    public IReadOnlyList<int> Worlds => _worlds;

    /// <summary>The day on which the album was completed, or 0 if it never was.</summary>
    public int AlbumDay { get; private set; }

    public int Dice { get; private set; }

    /// <summary>Average gems per day by source, without those that a new player starts with.</summary>
    public Dictionary<string, double> Gems { get; } = [];

    public double GemsADay => Gems.Values.Sum();

    public async Task Play()
    {
        using (_game = new ShippedGame())
        {
            Begin();
            // One visit for every four matches, within limits: 3 matches a day give 1 visit, 10
            // give 2, and 40 give 5 instead of 10.
            int visits = Math.Clamp(matchesADay / MatchesOfVisit, 1, MostVisits);
            for (_day = 1; _day <= Days; _day++)
            {
                ServiceLocator.Achievements.SetNewDay(true);
                await ServiceLocator.Achievements.DoUpdate();
                for (int visit = 0; visit < visits; visit++)
                {
                    // Spreads the visits over the 14 hours from 8:00: two visits start at 8:00 and
                    // 15:00.
                    GoTo(_start.AddDays(_day - 1).AddHours(visit * 14.0 / visits));
                    await Visit(matchesADay / visits, LeftADay / visits);
                }

                // Reaches 8:00 of the next day before the loop announces a new day to the
                // achievements.
                GoTo(_start.AddDays(_day));
            }

            // The results must be copied here, before the game is disposed.
            var stats = _game.Player.PlayerStats;
            (Level, LongestStreak, Dice) = (_game.Player.PlayerLevel, stats.HighestWinStreak, _game.Player.CosmeticsState?.TileStates.Count ?? 0);
            // Matches from LeftADay aren't part of the divisor, so abandoning them doesn't lower
            // the rate.
            WinRate = stats.GamesWon / (double)(matchesADay * Days);
            // An error in the game's log invalidates the run, even if the player got through all
            // days.
            Assert.Empty(_game.Log.Errors);
        }
    }

    private void Begin()
    {
        var player = _game.Player;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        GoTo(_start);
        var switches = Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "remote-config.json")))!;
        // Settings without a value are passed on as empty strings rather than dropped.
        player.Experiments!.ReceivePellomarConfig(switches.ToDictionary(pair => pair.Key, pair => pair.Value?.ToString() ?? ""));
        player.PlayerStats = new();
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        ServiceLocator.Task.Init();
        ServiceLocator.Achievements.Init();
        // Adds up earned gems as they are counted, already divided by the number of days: 30 gems
        // add 0.5 to their source. Gems earned during Watch go to Videos, whatever source the
        // event names.
        ServiceLocator.Analytics.Counted += (action, values) =>
        {
            if (action == StatsAction.econ_resource_earned && values[StatsProp.entity_template_name] is "e_resource_gems")
            {
                string source = _isWatching ? Videos : values[StatsProp.source]?.ToString() ?? "";
                Gems[source] = Gems.GetValueOrDefault(source) + ((int)values[StatsProp.quantity]! / (double)Days);
            }
        };
    }

    /// <summary>
    /// Only moves forward. If the matches of a visit took longer than the gap to the next one, the
    /// clock stays where it is and the next visit follows at once.
    /// </summary>
    private void GoTo(DateTime time)
    {
        if (time > GameTime.Now)
        {
            _game.Wait(time - GameTime.Now);
            // Nine zeros turn the whole seconds into nanoseconds.
            ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
        }
    }

    /// <summary>
    /// Gifts come before videos, because both use the daily ladder and its free step is claimed in
    /// TakeGifts. Abandoned matches come last and neither advance the clock here nor lead to
    /// TakePrizes.
    /// </summary>
    private async Task Visit(int matches, int left)
    {
        await TakeGifts();
        if (WatchesVideos)
        {
            await WatchAtHome();
        }

        for (int match = 0; match < matches; match++)
        {
            await (await SensiblePlayer.StartMatch()).PlayMatch();
            _game.Wait(_match);
            await TakePrizes();
            if (WatchesVideos)
            {
                await WatchAfterMatch();
            }
        }

        for (int match = 0; match < left; match++)
        {
            await (await SensiblePlayer.StartMatch()).GiveUp(afterTurns: 1);
        }
    }

    private async Task TakeGifts()
    {
        foreach (int bonus in new[] { KnownETs.DailyBonusCards, KnownETs.DailyBonusRvLadder })
        {
            // The state of the bonus is updated before the claim, which relies on it for the
            // current day.
            await UpdateDailyBonusStateCommand.Create(bonus).Enqueue();
            await ClaimDailyBonusCommand.Create(bonus, null, DailyBonusRvLadder.FreeIndex).Enqueue();
        }

        var albums = ServiceLocator.AlbumEventManager;
        if (albums.HasNewAlbum)
        {
            await PlayerCommand.EnqueueTogether(
                AlbumEventIntroPopupSeenCommand.Create(albums.GetActiveAlbumEvent()!.EventEtid),
                RewardGrantsCommand.Create(
                    [new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBlueIntro, GrantAmount = 1 }], GrantContextType.AlbumEventIntro));
        }
    }

    private async Task TakePrizes()
    {
        if (LevelUpDialog.HasUnseenLevelUp(out int track))
        {
            await TakeLevel(track);
        }

        if (Feature.IsUnlocked(KnownETs.FeatureAchievements))
        {
            foreach (var template in ServiceLocator.Achievements.GetAllActiveAchievements())
            {
                // Claims one tier after another until null says that nothing is left, since a
                // single match can complete several tiers.
                while (await ServiceLocator.Achievements.ClaimAchievementTierRewards(template) is not null)
                {
                }
            }

            await ClaimAchievementGroupRewardCommand.Create(KnownETs.DailyTaskAchievementGroup).Enqueue();
        }

        await Collector.UseDice(_game.Player);
        // The order matters: bricks are only spent if decoration is unlocked and a world is still
        // incomplete. A result other than null counts as a completed world.
        if (Feature.IsUnlocked(KnownETs.FeatureDecoration) && !DecorationWorlds.AreAllComplete && await Collector.UseBricks() is not null)
        {
            _worlds.Add(_day);
        }

        await FillAlbum();
    }

    private async Task FillAlbum()
    {
        var albums = ServiceLocator.AlbumEventManager;
        if (!albums.ShouldShowAlbumFeature())
        {
            return;
        }

        var album = albums.GetActiveAlbumEvent()!;
        // Asked again after each exchange, as every pack uses up stars.
        while (albums.CanExchangeStars(album))
        {
            await AlbumEventStarsExchangePackClaim.Create(album.EventEtid, _game.Player.Tuning.StarsExchangeDefinitions[0]).Enqueue();
        }

        // Keeps the first day on which the album was complete. Days start at 1, so 0 is free to
        // mean never.
        AlbumDay = AlbumDay == 0 && albums.IsAlbumCompleted(album) ? _day : AlbumDay;
    }
}
