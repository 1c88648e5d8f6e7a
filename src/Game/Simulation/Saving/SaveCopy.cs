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

    /// <summary>
    /// Chooses the copy to play on with, unless it is damaged: the device's when it grew out of the cloud's, else the later one. A
    /// device that went on with an old record while another device played much further has the later copy too, but fewer saves
    /// behind it: then the cloud's copy is right.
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

        bool isLocalAhead = local.Player is null || remote.Player?.SaveVersion <= local.Player.SaveVersion;
        return isLocalAhead && (local.LastModified > remote.LastModified || local.Ancestors.Contains(remote.Payload.Span)) ? local : remote;
    }
}
