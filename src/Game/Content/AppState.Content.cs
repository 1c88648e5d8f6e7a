/*
 * Adds a settable flag to the app state, false until set.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public bool DebugLoc { get; set; }
}
