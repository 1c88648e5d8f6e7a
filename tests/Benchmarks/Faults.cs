namespace Studio.Benchmarks;

/// <summary>
/// Detects benchmarks that measured a failure. The engine continues after an error, such as a layout whose class is missing, and only reports it on
/// the error stream, so that stream must stay empty.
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
