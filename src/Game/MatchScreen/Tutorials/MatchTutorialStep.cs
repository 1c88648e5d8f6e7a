namespace Studio.Game;

/// <summary>One step of a tutorial at the table.</summary>
/// <param name="Tag">What the player has to do: "" is a tap anywhere.</param>
/// <param name="Button">The button that is raised and pointed at, by its field.</param>
/// <param name="Dice">The faces to pick.</param>
/// <param name="IsSilent">Nothing is said: the game goes on by itself until the player's next turn.</param>
public sealed record MatchTutorialStep(string Tag, string Button = "", int[]? Dice = null, bool IsSilent = false);
