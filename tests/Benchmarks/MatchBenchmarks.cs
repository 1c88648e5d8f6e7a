/*
 * Measures the game's rules without screens: scoring dice, generating bot turns and playing a
 * whole match. Each method creates its PlayedGame before measuring and keeps it until the end,
 * while the measured code reaches the game through static members.
 */
using Studio.Game;

namespace Studio.Benchmarks;

public static class MatchBenchmarks
{
    public static void ScoringAMillionRolls()
    {
        using var game = new PlayedGame(1);
        var random = new Random(1);
        // The rolls are made beforehand, so creating them isn't measured, and the fixed seed
        // repeats them in each run. Each of the 1,000 rolls has six dice from 1 to 6 and is scored
        // 1,000 times.
        int[][] rolls = [.. Enumerable.Range(0, 1000).Select(_ => Enumerable.Range(0, 6).Select(_ => random.Next(1, 7)).ToArray())];
        Bench.Within(
            "Scoring a million rolls",
            () =>
            {
                for (int i = 0; i < 1_000_000; i++)
                {
                    ServiceLocator.Zomper.GetScoresForDice(rolls[i % rolls.Length], out _);
                }
            },
            0.3,
            5);
    }

    public static void ABotsTurn()
    {
        using var game = new PlayedGame(1);
        Bench.Within(
            "A hundred bot turns of 500 to 800 points",
            static () =>
            {
                for (int i = 0; i < 100; i++)
                {
                    BotTurnGenerator.GenerateTurn(500, 800, canBonusRoll: true);
                }
            },
            0.01);
    }

    public static void AWholeMatchWithoutScreens()
    {
        using var game = new PlayedGame(1);
        Bench.Within("A whole match without screens", static () => PlayedGame.Play(), 0.003);
    }
}
