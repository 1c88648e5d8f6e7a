/*
 * Behaves like OtherMatch, except that it reports not leading to the lobby.
 */
namespace Studio.Game;

public sealed class RankingChallengeMatch : OtherMatch
{
    public override bool LeadsToLobby => false;
}
