namespace Studio.Game;

/// <summary>How often adverts that nobody asked for may come for some players: after so many levels, or so many seconds.</summary>
public sealed record AdTuning(string Label, int Steps, int Interval)
{
    public bool Valid => Steps > 0 && Interval > 0;

    public static AdTuning Parse(string label, Dictionary<string, object?> raw) => new(label, raw.SafeGetInt("Steps"), raw.SafeGetInt("Interval"));

    public string Describe() => $"{Label} - {Steps} or {Interval}s";
}
