namespace Studio.Game;

/// <summary>How <see cref="GameFile"/> writes. All values except Normal simulate disk errors in tests.</summary>
public enum WriteBehaviour
{
    Unknown,
    Normal,
    Empty,
    OutOfDiskSpace,
}
