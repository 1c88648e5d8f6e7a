/*
 * Behaves like OtherMatch, except that it reports not leading to the lobby.
 */
namespace Studio.Game;

public sealed class SoloChallengeMatch : OtherMatch
{
    public override bool LeadsToLobby => false;
}
