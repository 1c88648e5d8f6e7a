/*
 * Sorts local matches into the lobby's play, wait and finished lists, and clears finished ones,
 * without any screen. Add stores a match directly in the player's state. The tests then call
 * GetMatchLists or the clearing command and compare the match ids or the sizes of the lists.
 */
using static Studio.Game.Match;

namespace Studio.Game.Tests;

/// <summary>In which part of the lobby's list a match is shown, if at all.</summary>
public sealed class MatchListTest : IDisposable
{
    /// <summary>
    /// In seconds, like LastMoveOn. A finished match whose end wasn't seen stays in the play list
    /// up to and including this age.
    /// </summary>
    private const int Day = 86400;

    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A match waiting for the opponent is hidden at 0 turns and listed at 1. A complete match with
    /// 1 turn is hidden too. With 8 turns it is in "play" at 86400 seconds and in "finished" at
    /// 86401, or at once if its end was seen.
    /// </summary>
    [Theory]
    [InlineData(MatchStatus_InProgress, true, 0, 0, false, "play")]
    [InlineData(MatchStatus_InProgress, false, 1, 0, false, "wait")]
    [InlineData(MatchStatus_InProgress, false, 0, 0, false, "")]
    [InlineData(MatchStatus_Complete, false, 1, 0, false, "")]
    [InlineData(MatchStatus_Complete, false, 8, Day, false, "play")]
    [InlineData(MatchStatus_Complete, false, 8, Day + 1, false, "finished")]
    [InlineData(MatchStatus_Complete, true, 8, 0, true, "finished")]
    public void Each_match_appears_in_the_right_section_of_the_match_list(string status, bool isPlayerTurn, int turns, int secondsAgo, bool hasSeenEnd, string expected)
    {
        Add("match", secondsAgo, match => (match.Status, match.IsPlayerTurn, match.TurnCount) = (status, isPlayerTurn, turns));
        if (hasSeenEnd)
        {
            _game.Player.ResolvedMatches.Add("match");
        }

        LobbyScrollerView.GetMatchLists(out var play, out var wait, out var finished, out _);

        // The counts are matched together, so a match that lands in two lists gives "twice" and
        // fails in each case.
        Assert.Equal(expected, (play.Count, wait.Count, finished.Count) switch
        {
            (1, 0, 0) => "play",
            (0, 1, 0) => "wait",
            (0, 0, 1) => "finished",
            (0, 0, 0) => "",
            _ => "twice",
        });
    }

    [Fact]
    public void Joined_matches_come_first_in_the_match_list_starting_with_the_most_recent()
    {
        // "new" has the latest move but no turn state, so it comes after both joined matches. The
        // practice match isn't listed.
        Add("new", 0);
        Add("old", 50);
        Add("recent", 10);
        Add("tutorial", 0, match => match.LocalMatchType = LocalMatchType.Practice);
        _game.Player.PlayerTurnStates["old"] = new();
        _game.Player.PlayerTurnStates["recent"] = new();

        LobbyScrollerView.GetMatchLists(out var play, out _, out _, out _);

        Assert.Equal(["recent", "old", "new"], play.Select(match => match.UniqueId));
    }

    /// <summary>If the player hasn't seen the end of a match, its rewards haven't been granted yet.</summary>
    [Fact]
    public async Task Clearing_finished_matches_keeps_those_whose_result_the_player_has_not_seen()
    {
        Add("running", 0);
        Add("seen", 0, match => (match.Status, match.TurnCount) = (MatchStatus_Complete, 8));
        Add("unseen", 0, match => (match.Status, match.TurnCount) = (MatchStatus_Complete, 8));
        _game.Player.ResolvedMatches.Add("seen");

        await ClearLocalBotMatchesCommand.Create().Enqueue();

        Assert.Equal(["running", "unseen"], _game.Player.LocalMatches.Keys.Order());
        // The id of a removed match must go as well, not only the match.
        Assert.Empty(_game.Player.ResolvedMatches);
    }

    private void Add(string id, int secondsAgo, Action<LocalMatch>? change = null)
    {
        var match = new LocalMatch
        {
            UniqueId = id,
            LocalMatchType = LocalMatchType.Bot,
            Status = MatchStatus_InProgress,
            IsPlayerTurn = true,
            OpponentId = -1,
            LastMoveOn = LocalMatch.Now - secondsAgo,
            GameState = new() { Players = { new MatchGamePlayer { PlayerId = _game.Player.Id }, new MatchGamePlayer { PlayerId = -1 } } },
        };
        // Runs before the match is stored and can override each default, such as the bot opponent
        // or the player's turn.
        change?.Invoke(match);
        _game.Player.LocalMatches[id] = match;
    }
}
