namespace Studio.Game;

/// <summary>A match in which nobody answers the player's turns. It leads back to where it was begun.</summary>
public abstract class SoloMatch : CountedMatch
{
    public const int UsualTurns = 10;

    public override bool LeadsToLobby => false;

    /// <summary>What is still to do; empty where nothing is asked.</summary>
    public virtual string GetTask(Match match) => "";

    /// <summary>The picture beside it: a kind of goal, or "Best" for the player's own record.</summary>
    public virtual string GetTaskKind(Match match) => "Best";

    /// <summary>How many turns there are.</summary>
    public virtual int GetTurnLimit(Match match) => UsualTurns;
}
