using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>A loaded copy of the player record, from the device or from the cloud.</summary>
internal sealed class SaveCopy
{
    private SaveCopy(SaveState state, Player? player, Exception? error, bool isOfNewerVersion)
    {
        Payload = state.PayLoad;
        Ancestors = new CloudAncestors(state.MetaData);
        HasTime = state.LastModified is not null;
        LastModified = state.LastModified ?? new Timestamp();
        Player = player;
        Error = error;
        IsOfNewerVersion = isOfNewerVersion;
    }

    public ByteString Payload { get; }

    /// <summary>The cloud saves from which the device's copy is descended.</summary>
    public CloudAncestors Ancestors { get; }

    public bool HasTime { get; }

    /// <summary>Copies without a timestamp count as the oldest.</summary>
    public Timestamp LastModified { get; }

    /// <summary>Null if the record can't be read.</summary>
    public Player? Player { get; }

    /// <summary>The error that occurred when reading the record, if any.</summary>
    public Exception? Error { get; }

    /// <summary>True if the copy was written by a newer version of the app.</summary>
    public bool IsOfNewerVersion { get; }

    /// <summary>True if the record can't be read although the app is recent enough.</summary>
    public bool IsDamaged => Player is null && !IsOfNewerVersion;

    public static SaveCopy? Open(SaveState? state, PlayerPayload payload, string applicationVersion)
    {
        if (state is null)
        {
            return null;
        }

        bool isOfNewerVersion = !ApplicationVersion.Parse(applicationVersion).IsAtleast(ApplicationVersion.Parse(state.ApplicationVersion));
        try
        {
            return new SaveCopy(state, payload.Read(state.PayLoad), null, isOfNewerVersion);
        }
        catch (Exception e)
        {
            return new SaveCopy(state, null, e, isOfNewerVersion);
        }
    }

    /// <summary>Returns true if each copy contains progress that the other lacks. The player must then choose.</summary>
    public static bool AreBothPlayed([NotNullWhen(true)] SaveCopy? local, [NotNullWhen(true)] SaveCopy? remote) =>
        local?.Player is { } here && remote?.Player is { } elsewhere
        && (elsewhere.LacksPlaysOf(here) || (here.IsPlayedUncounted && here.TurnsCompleted > elsewhere.TurnsCompleted))
        && (here.LacksPlaysOf(elsewhere) || (elsewhere.IsPlayedUncounted && !local.Ancestors.IsEmpty && !local.Ancestors.Contains(remote.Payload.Span)));

    /// <summary>
    /// Chooses the copy to continue with, preferring undamaged ones. If only one copy has progress that the other lacks, it is chosen. Otherwise, the
    /// device's copy is chosen if it is descended from the cloud's. If it isn't, the player has used another device since, so the cloud's copy is
    /// chosen.
    /// </summary>
    public static SaveCopy? Choose(SaveCopy? local, SaveCopy? remote)
    {
        if (local is null || remote is null)
        {
            return local ?? remote;
        }

        if (local.IsDamaged || remote.IsDamaged)
        {
            return remote.IsDamaged && !local.IsDamaged ? local : remote;
        }

        if (local.Player is { } here && remote.Player is { } elsewhere && here.LacksPlaysOf(elsewhere) != elsewhere.LacksPlaysOf(here))
        {
            return elsewhere.LacksPlaysOf(here) ? local : remote;
        }

        return local.Ancestors.Contains(remote.Payload.Span) || (local.Ancestors.IsEmpty && IsLater(local, remote)) ? local : remote;
    }

    /// <summary>Compares copies by time and version. Used if the device's copy has no list of ancestors.</summary>
    private static bool IsLater(SaveCopy local, SaveCopy remote) =>
        local.LastModified > remote.LastModified && (local.Player is null || remote.Player?.SaveVersion <= local.Player.SaveVersion);
}
