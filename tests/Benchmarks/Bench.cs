using System.Diagnostics;
using System.Runtime;

namespace Studio.Benchmarks;

/// <summary>
/// Measures a warm action beside a yardstick in the same run, since a machine's own speed means nothing. Medians are printed with
/// their ratio and the goal; nothing fails by time.
/// </summary>
public static class Bench
{
    /// <summary>Nothing is measured: it is only tried whether the benchmarks still run.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>How many players or repetitions there are: in a trial only one.</summary>
    public static int Many(int count) => IsTrial ? 1 : count;

    /// <summary>Times two actions in turns and prints the first as a ratio of the second.</summary>
    public static void Compare(string name, Action action, string yardstick, Action measure, double goal, int rounds = 31)
    {
        var (a, b) = Medians(action, measure, rounds);
        Console.WriteLine($"{name,-52} {Format(a),10}   {a / b,6:F2} x {yardstick} ({Format(b)}), goal {goal:F2} x{(a / b > goal ? "   MISSED" : "")}");
    }

    /// <summary>Times one action against a number of seconds.</summary>
    public static void Within(string name, Action action, double goalSeconds, int rounds = 31) => Within(name, action, static () => { }, goalSeconds, rounds);

    /// <summary>Times one action against a number of seconds, without what follows each time to make it possible again.</summary>
    public static void Within(string name, Action action, Action undo, double goalSeconds, int rounds = 31)
    {
        var (a, _) = Medians(action, undo, rounds);
        Console.WriteLine($"{name,-52} {Format(a),10}   goal {Format(goalSeconds)}{(a > goalSeconds ? "   MISSED" : "")}");
    }

    /// <summary>Prints a number that may not be greater than its goal.</summary>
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

        // The runtime optimises what has run some 30 times, in two steps, beside it and later on a busy machine. Then it compiles nothing more.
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
