/*
 * Shows the state of one match and ends it on request. Init stores the match, and Refresh looks it
 * up again by its id before writing the texts and choosing the button. Both buttons call End,
 * which lets the number of turns decide how the match ends.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A row in the list of matches.</summary>
public sealed class MatchDebugMatchItem : Component
{
    /// <summary>
    /// Conceded matches with fewer turns count as cancelled.
    /// </summary>
    private const int TurnsOfRealMatch = 2;

    public TextLabel MatchIdText = null!;
    public TextLabel MatchStatusText = null!;
    public TextLabel MatchBotText = null!;
    public TextLabel MatchTurnText = null!;
    public TextLabel MatchPlayer1Text = null!;
    public TextLabel MatchPlayer2Text = null!;
    public SceneObject ConcedeButton = null!;
    public SceneObject CancelButton = null!;

    private Match _match = null!;

    public void Init(Match match)
    {
        _match = match;
        Refresh();
    }

    private static string Describe(MatchGamePlayer? player) => player is null
        ? "Player missing"
        : string.Create(CultureInfo.InvariantCulture, $"Player {player.PlayerId} score: {player.Score}");

    /// <summary>Updates the row. If the match no longer exists, keeps showing its last state.</summary>
    private void Refresh()
    {
        // The service may hold a newer object for the same id, so the stored one is replaced if
        // possible.
        _match = ServiceLocator.Matches.AllMatches.GetValueOrDefault(_match.UniqueId, _match);
        var state = _match.DeserializedGameState;
        // A match without a game state counts as having no turns and no players.
        int turns = state?.Turns.Count ?? 0;
        int players = state?.Players.Count ?? 0;
        // A conceded match with 1 turn reads "cancelled", and one with 2 turns names who conceded.
        // Otherwise the match's own status is shown.
        string status = !_match.Conceded ? _match.Status : turns >= TurnsOfRealMatch ? $"conceded by {_match.ConcededBy}" : "cancelled";
        MatchIdText.Text = "Match ID: " + _match.UniqueId;
        MatchStatusText.Text = "Status: " + status;
        MatchBotText.Text = $"Is Bot: {_match.IsBotMatch}";
        MatchTurnText.Text = $"Turn Count: {turns}";
        MatchPlayer1Text.Text = Describe(state?.Players.ElementAtOrDefault(0));
        MatchPlayer2Text.Text = Describe(state?.Players.ElementAtOrDefault(1));
        // Conceding needs two players and cancelling fewer than two, so the buttons never appear
        // together.
        ConcedeButton.SetActive(players > 1 && _match.Status != Match.MatchStatus_Complete);
        CancelButton.SetActive(players < 2 && !_match.WasCancelled);
    }

    private Task OnConcede() => End();

    private Task OnCancel() => End();

    private async Task End()
    {
        // With 0 or 1 turns this is an early concede, from 2 turns on a regular one.
        await ServiceLocator.Matches.ConcedeMatch(_match, isEarlyConcede: _match.TurnCount < TurnsOfRealMatch);
        // The row may be gone by the time the request finishes.
        if (!IsDestroyed)
        {
            Refresh();
        }
    }
}
