namespace Studio.Benchmarks;

/// <summary>
/// Finds out whether a benchmark has measured a failure. The engine goes on after a mistake, such as a layout whose class is missing, and
/// only says so on the error stream: there nothing may stand.
/// </summary>
internal static class Faults
{
    private static readonly StringWriter _written = new();

    public static void Watch() => Console.SetError(TextWriter.Synchronized(_written));

    public static void Forget() => _written.GetStringBuilder().Clear();

    public static void Check()
    {
        if (_written.ToString() is { Length: > 0 } faults)
        {
            throw new InvalidOperationException($"Something went wrong in the benchmark:\n{faults}");
        }
    }
}
