using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>One of the places where the player's record is kept, opened: the device's or the cloud's.</summary>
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

    /// <summary>The cloud's saves that a copy of the device knows it grew out of.</summary>
    public CloudAncestors Ancestors { get; }

    public bool HasTime { get; }

    /// <summary>A copy without a time counts as the oldest.</summary>
    public Timestamp LastModified { get; }

    /// <summary>Null when the record can't be read.</summary>
    public Player? Player { get; }

    /// <summary>Why the record can't be read.</summary>
    public Exception? Error { get; }

    /// <summary>A newer version of the app than this one wrote the copy.</summary>
    public bool IsOfNewerVersion { get; }

    /// <summary>The record can't be read, and not because this app is too old for it.</summary>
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

    /// <summary>Both copies hold play that the other one lacks: only the player knows which is worth more.</summary>
    public static bool AreBothPlayed([NotNullWhen(true)] SaveCopy? local, [NotNullWhen(true)] SaveCopy? remote) =>
        local?.Player is { } here && remote?.Player is { } elsewhere
        && (elsewhere.LacksPlaysOf(here) || (here.IsPlayedUncounted && here.TurnsCompleted > elsewhere.TurnsCompleted))
        && (here.LacksPlaysOf(elsewhere) || (elsewhere.IsPlayedUncounted && !local.Ancestors.IsEmpty && !local.Ancestors.Contains(remote.Payload.Span)));

    /// <summary>
    /// Chooses the copy to play on with, unless it is damaged: the one with play that the other lacks. Where there is none, the device's when it
    /// grew out of the cloud's; otherwise somebody has been elsewhere since, and the cloud's is right.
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

    /// <summary>How copies are compared that know nothing of what they grew out of.</summary>
    private static bool IsLater(SaveCopy local, SaveCopy remote) =>
        local.LastModified > remote.LastModified && (local.Player is null || remote.Player?.SaveVersion <= local.Player.SaveVersion);
}
