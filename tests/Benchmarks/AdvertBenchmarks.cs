/*
 * Compares the cost of analytics events with that of reading the reported player properties, and
 * the cost of commands in a game with a visible banner with the same commands in one without. Both
 * benchmarks open a headless app, start a game on it and hand two actions to Bench.Compare, which
 * prints their ratio and the goal. Game state is touched only inside Game.Do.
 */
using Studio.Engine;
using Studio.Gallery;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Measures what adverts and analytics cost the game.</summary>
public static class AdvertBenchmarks
{
    private const int Times = 200;

    public static void CountAnEvent()
    {
        using var app = OpenScreen();
        using var sample = Open(app);
        // The whole comparison runs inside one Do call, so the cost of entering Do isn't in either
        // time.
        sample.Game.Do(() =>
        {
            ServiceLocator.Analytics.AddProvider(new FirebaseAnalyticsProvider(), new PermissiveAnalyticsSampler());
            Bench.Compare(
                $"Counting {Times} events",
                () => Repeat(static () => Stats.Count(StatsAction.turn_finished, (StatsProp.points, 450), (StatsProp.did_zomper, false))),
                "reading all reported player data",
                () => Repeat(ServiceLocator.Analytics.UpdateAllPlayerProperties),
                2);
        });
    }

    public static void CommandsWithABanner()
    {
        using var app = OpenScreen();
        using var sample = Open(app);
        sample.Game.Do(() =>
        {
            GameState.HasVerifiedSubscriptionStatus = true;
            (GameState.Player.PlayerStats ??= new()).GamesPlayed = 20;
            var tuning = GameState.Player.AdBarTuning!;
            tuning.MinSecondsSinceAppStart = 0;
            tuning.Feature!.Requirements.Unlock.Clear();
            MainAdBanner.Create().WrapErrors();
        });
        app.RunFor(2);
        sample.Game.Do(() => MainAdBanner.Instance?.Settle());
        // Comparing with true also catches a missing instance, where the result is null. Without
        // this check, both sides could run without a banner and the goal would be met for nothing.
        if (sample.Game.Do(() => MainAdBanner.Instance?.IsVisible) != true)
        {
            throw new InvalidOperationException("There is no banner");
        }

        // Opened only now, because frames run for the game that was opened last.
        using var otherApp = OpenScreen();
        using var other = Open(otherApp);
        // Each side makes one Do call per round, so that cost cancels out.
        Bench.Compare(
            $"{Times} commands with a banner", () => sample.Game.Do(SetFlags), "without one", () => other.Game.Do(SetFlags), 1.2);
    }

    private static void SetFlags() => Repeat(static () => SetFlagCommand.Create("flag", 1).Enqueue());

    /// <summary>
    /// A printed time covers all 200 calls, not one.
    /// </summary>
    private static void Repeat(Action action)
    {
        for (int i = 0; i < Times; i++)
        {
            action();
        }
    }

    private static EngineApp OpenScreen()
    {
        var app = new EngineApp(new HeadlessHost(540, 960));
        app.Log.ToConsole = false;
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        return app;
    }

    private static SampleGame Open(EngineApp app)
    {
        var sample = new SampleGame(app);
        sample.Game.Settings = sample.Game.Settings with { IsReleaseBuild = true };
        return sample;
    }
}
