namespace Studio.Game;

/// <summary>Tells the current value that a requirement is checked against. The player's record is the usual one.</summary>
public interface IGetRequirementsValue
{
    int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime);
}
