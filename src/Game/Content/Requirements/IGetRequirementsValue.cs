namespace Studio.Game;

/// <summary>Provides the current values that requirements are compared with. Usually this is the player record.</summary>
public interface IGetRequirementsValue
{
    int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime);
}
