/*
 * Holds the account and its game account, both null until set.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public UserAccount? UserAccount { get; set; }

    public GameAccount? GameAccount { get; set; }
}
