namespace Studio.Game;

/// <summary>A match without an opponent. Leaving it leads back to the screen where it was started.</summary>
public abstract class SoloMatch : CountedMatch
{
    public const int UsualTurns = 10;

    public override bool LeadsToLobby => false;

    /// <summary>Returns a description of what the player still has to do, or an empty string if there is no task.</summary>
    public virtual string GetTask(Match match) => "";

    /// <summary>Returns the icon for the task: a kind of goal, or "Best" for the player's own record.</summary>
    public virtual string GetTaskKind(Match match) => "Best";

    /// <summary>Returns the number of turns in the match.</summary>
    public virtual int GetTurnLimit(Match match) => UsualTurns;
}
