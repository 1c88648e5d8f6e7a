/*
 * Estimates what the ranking challenge pays for each allowed number of plays a day. Real matches
 * first provide a pool of 300 scores, and simulated weeks then draw from it, since playing them
 * all would take too long. Each day is ranked by its best score and the week by the sum of these,
 * against bots whose scores come from the game's own command. FindPlace and FindPrize turn a score
 * into gems.
 */
namespace Studio.Game.Tests;

public sealed partial class BalanceTest
{
    [Fact]
    public async Task The_ranking_challenge_earns_about_two_gems_a_day_regardless_of_how_often_the_player_plays()
    {
        const int weeks = 400;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        var matches = new List<int>();
        while (matches.Count < 300)
        {
            _game.Player.ResolvedMatches.Remove(RankingChallengeManager.MatchId);
            var player = await SensiblePlayer.StartMatch(LocalMatchType.RankingChallenge, RankingChallengeManager.MatchId, RankingChallengeManager.MatchId);
            matches.Add((await player.PlayMatch()).playerPerformance.TotalPointsWon);
        }

        var tuning = RankingChallengeManager.Tuning;
        var day = ReadPrizes("ranking_challenge_daily");
        var week = ReadPrizes("ranking_challenge_weekly");
        var random = new Random(1);
        for (int plays = 1; plays <= tuning.MaxPlaysPerDay; plays++)
        {
            // Starts with the entry costs of the whole simulation, so the prizes are added to a
            // negative balance.
            double gems = -7 * weeks * tuning.PlayCosts.Take(plays).Sum();
            var places = new List<int>();
            for (int played = 0; played < weeks; played++)
            {
                _game.Player.RankingChallengeStates.Clear();
                // Each week gets its own state with 200 bots, under numbers from 1 up.
                _game.Player.RankingChallengeStates[played + 1] = RankingChallengeState.Create(played + 1, Enumerable.Range(1, 200).Select(id => (long)id));
                RankingDay opened = null!;
                int total = 0;
                for (int i = 0; i < 7; i++)
                {
                    opened = RankingDay.Open(_game.Player, played + 1, i, 1000 + i);
                    // The bots need their scores before FindPlace counts those ahead of the
                    // player.
                    await RankingChallengeSetBotScoresCommand.Create(played + 1, i).Enqueue();
                    // Draws with replacement, so more plays raise the expected best score but also
                    // the costs above.
                    int best = Enumerable.Range(0, plays).Max(_ => matches[random.Next(matches.Count)]);
                    total += best;
                    places.Add(FindPlace(opened, best));
                    gems += FindPrize(day, places[^1]);
                }

                // The index -1 selects the bots' scores for the week instead of a day, to match
                // the player's total.
                gems += FindPrize(week, FindPlace(opened with { Index = -1 }, total));
            }

            Assert.InRange(gems / (7 * weeks), 1, 3);
            if (plays == tuning.MaxPlaysPerDay)
            {
                Assert.InRange(places.Average(), 17, 23);
            }
        }

        // Ties favor the player: against 900, 800 and 800, a score of 800 takes place 2.
        static int FindPlace(RankingDay day, int score) => 1 + day.State.BotIds.Count(bot => day.GetBotScore(bot) > score);

        // A place outside the ranges yields the default tuple, and so 0 gems.
        static int FindPrize(List<(int First, int Last, int Gems)> prizes, int place) => prizes.Find(prize => prize.First <= place && place <= prize.Last).Gems;
    }

    /// <summary>Returns the gems that an event of the services pays for each range of places.</summary>
    private static List<(int First, int Last, int Gems)> ReadPrizes(string templateName) =>
    [
        .. ((List<object?>)Json.Read(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "events.json")))!).Cast<Dictionary<string, object?>>()
            .First(series => series.SafeGetString("templateName") == templateName).SafeGetList("prizes")!.Cast<Dictionary<string, object?>>()
            .Select(prize => (prize.SafeGetInt("first"), prize.SafeGetInt("last"), prize.SafeGetInt("gems"))),
    ];
}
