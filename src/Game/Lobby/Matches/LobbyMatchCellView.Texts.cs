/*
 * Chooses the line of text under a match from its list section, its flags and the game state.
 * Describe picks the case and leaves conceded, timed out and completed matches to DescribeEnd,
 * while HasWon answers separately whether the player won, which Setup uses to color the score
 * chip.
 */
using static Studio.Game.LobbyMatchCellData;

namespace Studio.Game;

// The short description of a match's state.
public sealed partial class LobbyMatchCellView
{
    private string Describe(MatchGameState? state)
    {
        var match = Match;
        // Without a state both scores are 0, so a completed match that was neither conceded nor
        // timed out then reads as a draw.
        int mine = state?.MyPlayer?.Score ?? 0;
        int theirs = state?.OpponentPlayer?.Score ?? 0;
        // The first matching arm wins, so the order matters: a conceded match shows its result
        // before the arm for finished matches can hide it, and the plain "play" text comes last
        // for the player's turn.
        return data!.status switch
        {
            Status.Completed => DescribeEnd(mine, theirs),
            Status.PlayerCanPlay when match.Conceded => DescribeEnd(mine, theirs),
            // The result is shown at the table.
            Status.PlayerCanPlay when match.Status == Match.MatchStatus_Complete => Loc.alize("match_desc_see_end"),
            Status.PlayerCanPlay when ServiceLocator.GameStakes.IsStakesDepositConsentRequired(match) =>
                Loc.alize("match_desc_challenged_stakes", "gems", StringUtils.FormatNumber(match.StakesAmount)),
            Status.PlayerCanPlay when !LobbyScrollerView.HasAcceptedMatch(match) =>
                match.IsBotMatch || match.CreatedBy != GameState.Player.Id ? Loc.alize("match_desc_challenged") : "",
            Status.PlayerCanPlay when ZomperGameManager.FindBankedTurn(match) is { } banked =>
                banked.GetOutcome(banked.BankedDice).Score is > 0 and var points ? Loc.alize("match_desc_unsent", "score", StringUtils.FormatNumber(points)) : Loc.alize("match_desc_unsent_bust"),
            Status.PlayerCanPlay when ZomperGameManager.HasTurnToShow(match) => Loc.alize("match_desc_play"),
            Status.PlayerCanPlay when state?.GetNumTurnsForPlayer(GameState.Player.Id) > 0
                && state.GetPlayersLastTurn(match.OpponentId, state.Turns.Count % 2) is { } turn =>
                Loc.alize("match_desc_player_turn_score_only", "score", StringUtils.FormatNumber(turn.Score)),
            Status.PlayerCanPlay => Loc.alize("match_desc_play"),
            _ => state?.GetPlayersLastTurn(GameState.Player.Id, 0) is { } turn
                ? Loc.alize("match_desc_opponent_turn", "score", StringUtils.FormatNumber(turn.Score), "name", MyName())
                : Loc.alize("match_desc_opponent_turn_first", "name", match.OpponentDisplayName),
        };
    }

    /// <summary>
    /// After a concession or timeout the scores don't count, only who is recorded in ConcededBy.
    /// Otherwise a tie or a missing state gives false, since comparing nulls with &gt; is false.
    /// </summary>
    private bool HasWon(MatchGameState? state) => Match.Conceded || Match.TimedOut
        ? Match.ConcededBy != GameState.Player.Id
        : state?.MyPlayer?.Score > state?.OpponentPlayer?.Score;

    private string DescribeEnd(int mine, int theirs)
    {
        string name = Match.OpponentDisplayName;
        if (Match.TimedOut || Match.Conceded)
        {
            // Builds the key from two choices: an opponent who ran out of time gives
            // "match_desc_opponent_timed_out". If both flags are set, the timeout decides the
            // wording.
            string who = Match.ConcededBy == GameState.Player.Id ? "player" : "opponent";
            return Loc.alize($"match_desc_{who}_{(Match.TimedOut ? "timed_out" : "conceded")}", "name", name);
        }

        return mine == theirs
            ? Loc.alize("match_desc_draw")
            : Loc.alize(mine > theirs ? "match_desc_player_won" : "match_desc_opponent_won", "name", name, "player_score", StringUtils.FormatNumber(mine), "opponent_score", StringUtils.FormatNumber(theirs));
    }

    private static string MyName() => Studio.Game.PlayerProfile.GetDisplayName(ServiceLocator.Social.Profiles.Me);
}
