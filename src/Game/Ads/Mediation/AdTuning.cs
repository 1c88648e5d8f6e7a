namespace Studio.Game;

/// <summary>How often a group of players sees unsolicited adverts: after this many levels or seconds, whichever comes first.</summary>
public sealed record AdTuning(string Label, int Steps, int Interval)
{
    public bool Valid => Steps > 0 && Interval > 0;

    public static AdTuning Parse(string label, Dictionary<string, object?> raw) => new(label, raw.SafeGetInt("Steps"), raw.SafeGetInt("Interval"));

    public string Describe() => $"{Label} - {Steps} or {Interval}s";
}
