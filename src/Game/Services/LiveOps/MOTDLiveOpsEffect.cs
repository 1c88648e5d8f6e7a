namespace Studio.Game;

/// <summary>Shows a message of the day while the campaign is running.</summary>
public sealed class MOTDLiveOpsEffect : BaseLiveOpsEffect
{
    /// <summary>Keeps the ids of these messages separate from those of other messages.</summary>
    public const long LiveOpsMotdOffset = 300_000_000;

    private static readonly Logger _log = Logger.For<MOTDLiveOpsEffect>();

    public MOTD Motd { get; private set; } = null!;

    public override void OnParsedSuccessfully() => ServiceLocator.MOTDs.AddMOTD(Motd);

    protected override bool Read(Dictionary<string, object?> raw, LiveOpsInstance instance)
    {
        if (raw.SafeGetDict("MOTD") is not { } message)
        {
            _log.Error("Failed to parse motd live ops effect, raw MOTD was not present");
            return false;
        }

        message["Id"] = instance.UniqueId + LiveOpsMotdOffset;
        message["LiveDate"] = (long)instance.StartsOn.ToUnixTime();
        message["ExpiresDate"] = (long)instance.EndsOn.ToUnixTime();
        if (MOTD.Parse(message) is not { } motd)
        {
            _log.Error("Failed to parse MOTD effect");
            return false;
        }

        Motd = motd;
        return true;
    }
}
