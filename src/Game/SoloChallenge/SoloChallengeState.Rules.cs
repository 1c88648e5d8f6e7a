namespace Studio.Game;

public sealed partial class SoloChallengeState
{
    /// <summary>The record of a player, which is made when it is first needed.</summary>
    public static SoloChallengeState Of(Player player) => player.SoloChallengeState ??= new();

    /// <summary>Chooses a day's goal: always the same for a player, and another one than before.</summary>
    public static int Choose(Player player, int day)
    {
        int before = player.SoloChallengeState?.CurrentObjectiveId ?? 0;
        var all = SoloChallengeManager.Tuning?.Objectives.Select(objective => objective.Id).ToList() ?? [];
        var others = all.FindAll(id => id != before);
        var choice = others.Count > 0 ? others : all;
        return choice.Count > 0 ? choice[new Random(unchecked((int)(player.Id % 1000) + (day * 1000))).Next(choice.Count)] : 1;
    }

    /// <summary>
    /// Whether the goal's day is past. A clock that goes back by a day brings no other goal and no second prize; one that was wrong for longer
    /// keeps nobody waiting.
    /// </summary>
    public bool IsOver(int today) => CurrentObjectiveId == 0 || today > DailyCycleDayIndex || today < DailyCycleDayIndex - 1;

    /// <summary>A match is begun, and the player has not seen its end. One whose goal has left the content can't be won, and gives way.</summary>
    public bool HasMatch(Player player) => player.HasOpenMatch(SoloChallengeManager.MatchId)
        && (Status == SoloChallengeStatus.SoloChallengeInProgress || player.FindUnseenEnd(SoloChallengeManager.MatchId) is not null)
        && SoloChallengeRules.GetObjective(CurrentObjectiveId) is not null;

    /// <summary>Brings the day's goal, unless it is there or a match for the last one still runs.</summary>
    public void Refresh(Player player, DateTime now)
    {
        if (IsOver(SoloChallengeManager.FindDay(now)) && !HasMatch(player))
        {
            BeginDay(player, now);
        }
    }

    /// <summary>Chooses a goal for the day that runs, and forgets how it went so far.</summary>
    public void BeginDay(Player player, DateTime now)
    {
        int day = SoloChallengeManager.FindDay(now);
        int objective = Choose(player, day);
        (PreviousObjectiveId, CurrentObjectiveId, DailyCycleDayIndex) = (CurrentObjectiveId, objective, day);
        (Status, AttemptsToday, ZomperOccurred) = (SoloChallengeStatus.SoloChallengeAvailable, 0, false);
    }

    /// <summary>Notes a turn: where the goal forbids busts, one ends the try.</summary>
    public void NoteTurn(int score) => ZomperOccurred |= score == 0 && SoloChallengeRules.GetObjective(CurrentObjectiveId)?.Type == SoloChallengeObjectiveType.ScoreNoZomper;
}
