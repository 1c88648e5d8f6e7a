using System.Diagnostics;
using System.Runtime;

namespace Studio.Benchmarks;

/// <summary>
/// Measures a warmed-up action and a yardstick in the same run, since absolute times depend on the machine. Prints the medians with their ratio and
/// the goal. A missed goal is reported, but isn't an error.
/// </summary>
public static class Bench
{
    /// <summary>True to run each benchmark only once, to see that it still works. Nothing is measured.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>Returns the number of players or repetitions, which is 1 in a trial.</summary>
    public static int Many(int count) => IsTrial ? 1 : count;

    /// <summary>Times two actions alternately, and prints the ratio of the first to the second.</summary>
    public static void Compare(string name, Action action, string yardstick, Action measure, double goal, int rounds = 31)
    {
        var (a, b) = Medians(action, measure, rounds);
        Console.WriteLine($"{name,-52} {Format(a),10}   {a / b,6:F2} x {yardstick} ({Format(b)}), goal {goal:F2} x{(a / b > goal ? "   MISSED" : "")}");
    }

    /// <summary>Times an action against a limit in seconds.</summary>
    public static void Within(string name, Action action, double goalSeconds, int rounds = 31) => Within(name, action, static () => { }, goalSeconds, rounds);

    /// <summary>Times an action against a limit in seconds. <paramref name="undo"/> runs after each round, and isn't counted.</summary>
    public static void Within(string name, Action action, Action undo, double goalSeconds, int rounds = 31)
    {
        var (a, _) = Medians(action, undo, rounds);
        Console.WriteLine($"{name,-52} {Format(a),10}   goal {Format(goalSeconds)}{(a > goalSeconds ? "   MISSED" : "")}");
    }

    /// <summary>Prints a number that should not exceed its goal.</summary>
    public static void Count(string name, long count, long goal) =>
        Console.WriteLine($"{name,-52} {count,10}   goal {goal}{(count > goal ? "   MISSED" : "")}");

    public static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    private static (double First, double Second) Medians(Action first, Action second, int rounds)
    {
        if (IsTrial)
        {
            var once = (Time(first), Time(second));
            Faults.Check();
            return once;
        }

        // The runtime optimises a method in two steps after about 30 calls, on a background thread that may be late on a busy machine. Run the
        // actions until nothing more is compiled.
        long start = Stopwatch.GetTimestamp();
        long compiled;
        do
        {
            compiled = JitInfo.GetCompiledMethodCount();
            for (int i = 0; i < 40 && Stopwatch.GetElapsedTime(start).TotalSeconds < 3; i++)
            {
                first();
                second();
            }

            Thread.Sleep(150);
        }
        while (JitInfo.GetCompiledMethodCount() > compiled && Stopwatch.GetElapsedTime(start).TotalSeconds < 3);

        var a = new double[rounds];
        var b = new double[rounds];
        for (int i = 0; i < rounds; i++)
        {
            a[i] = Time(first);
            b[i] = Time(second);
        }

        Faults.Check();
        Array.Sort(a);
        Array.Sort(b);
        return (a[rounds / 2], b[rounds / 2]);
    }

    private static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static string Format(double seconds) => seconds < 0.001 ? $"{seconds * 1e6:F1} µs" : seconds < 1 ? $"{seconds * 1e3:F2} ms" : $"{seconds:F2} s";
}
