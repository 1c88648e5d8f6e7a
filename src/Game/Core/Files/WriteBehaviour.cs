namespace Studio.Game;

/// <summary>How <see cref="GameFile"/> writes; all but normal is for tests of what a bad disk does.</summary>
public enum WriteBehaviour
{
    Unknown,
    Normal,
    Empty,
    OutOfDiskSpace,
}
