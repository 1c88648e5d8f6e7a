namespace Studio.Game;

public sealed partial class SoloChallengeState
{
    /// <summary>Returns the player's state, and creates it if necessary.</summary>
    public static SoloChallengeState Of(Player player) => player.SoloChallengeState ??= new();

    /// <summary>Returns the id of a day's goal. It is always the same for a player and a day, and differs from the previous goal.</summary>
    public static int Choose(Player player, int day)
    {
        int before = player.SoloChallengeState?.CurrentObjectiveId ?? 0;
        var all = SoloChallengeManager.Tuning?.Objectives.Select(objective => objective.Id).ToList() ?? [];
        var others = all.FindAll(id => id != before);
        var choice = others.Count > 0 ? others : all;
        return choice.Count > 0 ? choice[new Random(unchecked((int)(player.Id % 1000) + (day * 1000))).Next(choice.Count)] : 1;
    }

    /// <summary>
    /// Returns true if the goal's day is over. If the clock is set back by one day, the goal is kept, so that the prize can't be won twice. If it is
    /// set back further, the goal is replaced, so that the player doesn't have to wait.
    /// </summary>
    public bool IsOver(int today) => CurrentObjectiveId == 0 || today > DailyCycleDayIndex || today < DailyCycleDayIndex - 1;

    /// <summary>
    /// Returns true if a match has been started and the player hasn't seen its end. A match whose goal is no longer in the content doesn't count,
    /// because it can't be won.
    /// </summary>
    public bool HasMatch(Player player) => player.HasOpenMatch(SoloChallengeManager.MatchId)
        && (Status == SoloChallengeStatus.SoloChallengeInProgress || player.FindUnseenEnd(SoloChallengeManager.MatchId) is not null)
        && SoloChallengeRules.GetObjective(CurrentObjectiveId) is not null;

    /// <summary>Selects the goal of the day, unless that has been done or a match is in progress.</summary>
    public void Refresh(Player player, DateTime now)
    {
        if (IsOver(SoloChallengeManager.FindDay(now)) && !HasMatch(player))
        {
            BeginDay(player, now);
        }
    }

    /// <summary>Selects a goal for the current day, and resets the progress.</summary>
    public void BeginDay(Player player, DateTime now)
    {
        int day = SoloChallengeManager.FindDay(now);
        int objective = Choose(player, day);
        (PreviousObjectiveId, CurrentObjectiveId, DailyCycleDayIndex) = (CurrentObjectiveId, objective, day);
        (Status, AttemptsToday, ZomperOccurred) = (SoloChallengeStatus.SoloChallengeAvailable, 0, false);
    }

    /// <summary>Records a turn. If the goal allows no busts, a bust ends the attempt.</summary>
    public void NoteTurn(int score) => ZomperOccurred |= score == 0 && SoloChallengeRules.GetObjective(CurrentObjectiveId)?.Type == SoloChallengeObjectiveType.ScoreNoZomper;
}
