namespace Studio.Game;

public sealed partial class Match
{
    public bool IsLocalMatch => LocalMatch is not null;

    public bool IsPracticeMatch => LocalMatch?.LocalMatchType == LocalMatchType.Practice;

    public bool IsDuelJourneyMatch => LocalMatch?.LocalMatchType == LocalMatchType.DuelJourney;

    public bool IsHighScoreMatch => LocalMatch?.LocalMatchType == LocalMatchType.HighScoreEvent;

    public bool IsTotalScoreMatch => LocalMatch?.LocalMatchType == LocalMatchType.TotalScoreEvent;

    public bool IsRankingChallengeMatch => LocalMatch?.LocalMatchType == LocalMatchType.RankingChallenge;

    public bool IsPlayOffsMatch => LocalMatch?.LocalMatchType == LocalMatchType.PlayOffs;

    public bool IsSoloChallengeMatch => LocalMatch?.LocalMatchType == LocalMatchType.SoloChallenge;

    /// <summary>True if the match has no opponent who takes turns.</summary>
    public bool IsSoloMatch => MatchKind.Of(this) is SoloMatch;

    /// <summary>True for ordinary matches, which count for the player's statistics.</summary>
    public bool IsClassicMatch => StakesAmount <= 0 && !IsFastMatch && LocalMatch is null or { LocalMatchType: LocalMatchType.Bot };

    /// <summary>True if a rematch is possible: the opponent's account still exists, and the player hasn't blocked it.</summary>
    public bool CanBePlayedAgain => (IsClassicMatch || IsStakesMatch)
        && ServiceLocator.Social.Profiles.GetCachedProfile(OpponentId)?.IsDeleted != true && ServiceLocator.Social.Matches.Me?.IsBlocked(OpponentId) != true;

    /// <summary>True if the service has recorded the player's stakes.</summary>
    public bool HasCurrentPlayerDepositedStakes => IsStakesMatch && DepositedStakes.ContainsKey(GameState.Player.Id);

    public bool HasOpponentDepositedStakes => IsStakesMatch && DepositedStakes.Keys.Any(id => id != GameState.Player.Id);

    public bool IsStakesMatch => StakesAmount > 0;

    public bool IsFastMatch => FormatName == "Fast";

    public bool IsDuelMatch => FormatName == "Duel";

    /// <summary>The other participant, or -1 if there is none.</summary>
    public long OpponentId => Players.Where(id => id != GameState.Player.Id).DefaultIfEmpty(-1).First();

    /// <summary>True if the match was given up before both had played.</summary>
    public bool WasCancelled => Conceded && TurnCount < 2;

    /// <summary>True if the player has given up the match.</summary>
    public bool HasGivenUp => Conceded && ConcededBy == GameState.Player.Id;

    public bool WasDraw => WinningPlayers.Contains(0);

    public string Mode => DeserializedGameState?.Mode ?? "unknown";

    public string GetMatchLocale() => Locale.Length > 0 ? Locale : "en-US";

    /// <summary>Returns the match's tuning, or null if the match hasn't started.</summary>
    public MatchTuningComponent? GetMatchTuning() =>
        DeserializedGameState is { } state ? MatchTuningComponent.GetMatchTuning(FormatName, state.Mode) : null;

    public bool CheckComplete() => Status == MatchStatus_Complete || DeserializedGameState?.CheckComplete(GetMatchTuning()!) == true;

    public bool CanPlayerPlayNextRound() => !CheckComplete() && DeserializedGameState is not null && ActivePlayer == GameState.Player.Id;
}
