/*
 * Estimates the success and the gems of a weekly duel journey in two stages. FindChance plays real
 * matches against each bot difficulty to measure the chance of a win, and the test then draws 5000
 * weeks of duels from these chances, which is far quicker than playing them. Levels, revive costs
 * and prizes come from the event's configuration in events.json.
 */
using System.Text.Json.Nodes;

namespace Studio.Game.Tests;

public sealed partial class BalanceTest
{
    /// <summary>A regular player plays five duels a day, and buys new lives once if at least halfway.</summary>
    [Fact]
    public async Task Most_players_beat_the_duel_journey_boss_and_earn_about_two_gems_a_day()
    {
        const int duels = 25;
        const int weeks = 5000;
        var series = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "events.json")))!.AsArray()
            .Single(entry => (string?)entry!["templateName"] == "duel_journey")!;
        // The generation config is a string that contains JSON, so it is parsed a second time.
        var way = DuelJourneyConfiguration.Parse(Json.ReadObject((string)series["configuration"]!["Scope"]!["Journey"]!["GenerationConfig"]!)!)!;
        var ladder = way.Ladders.Single();
        var chances = new Dictionary<int, double>();
        foreach (int bot in ladder.Bots.Select(range => range.DifficultyEtid).Append(KnownETs.BotDifficultyDjVeryHard))
        {
            chances[bot] = await FindChance(bot);
        }

        // Index 0 holds the chance for level 1. The last level belongs to the boss whatever the
        // ranges say, and a MaxLevel below 1 leaves a range open at the top.
        var levels = Enumerable.Range(1, ladder.NumLevels).Select(level => chances[level == ladder.NumLevels
            ? KnownETs.BotDifficultyDjVeryHard
            : ladder.Bots.Find(range => range.MinLevel <= level && (range.MaxLevel < 1 || level <= range.MaxLevel))!.DifficultyEtid]).ToList();
        var random = new Random(1);
        var (beaten, gems) = (0, 0);
        for (int week = 0; week < weeks; week++)
        {
            var (progress, lives, revives) = (0, DuelJourneyManager.Tuning.Lives, 0);
            for (int duel = 0; duel < duels && progress < levels.Count; duel++)
            {
                // Lives are checked before a duel, so losing the last life in the final duel of
                // the week costs no gems.
                if (lives == 0)
                {
                    lives = DuelJourneyManager.Tuning.Lives;
                    int left = levels.Count - progress;
                    // The revive is counted only when the player is at least halfway. With 10
                    // levels, running out of lives at 4 starts over and keeps the revive, while at
                    // 5 it is used up.
                    bool isRevived = progress >= levels.Count / 2 && revives++ == 0;
                    gems -= isRevived ? way.ReviveCosts.Find(cost => cost.MinLevelsLeft <= left && (cost.MaxLevelsLeft == 0 || left <= cost.MaxLevelsLeft))!.Coins : 0;
                    progress = isRevived ? progress : 0;
                }

                bool isWon = random.NextDouble() < levels[progress];
                (progress, lives) = isWon ? (progress + 1, lives) : (progress, lives - 1);
            }

            beaten += progress == levels.Count ? 1 : 0;
            gems += progress == levels.Count ? (int)series["prizes"]![0]!["gems"]! : 0;
        }

        Assert.InRange((double)beaten / weeks, 0.5, 0.85);
        Assert.InRange((double)gems / weeks / 7, 1.4, 2.4);
    }

    private async Task<double> FindChance(int bot)
    {
        const int matches = 600;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        // The record is set again for each bot, so matches against the previous one don't carry
        // over. 33 wins of 60 are 55 percent.
        _game.Player.PlayerStats = new() { GamesPlayed = 60, BotGamesPlayed = 60, BotGamesWon = 33, AverageScore = 4500 };
        int won = 0;
        for (int i = 0; i < matches; i++)
        {
            won += (await (await SensiblePlayer.StartMatch(LocalMatchType.Practice, DuelJourneyManager.MatchId, bot: bot)).PlayMatch()).outcome == MatchEndSummary.Outcome.Won ? 1 : 0;
        }

        return (double)won / matches;
    }
}
