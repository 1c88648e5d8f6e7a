namespace Studio.Game;

/// <summary>One step of a tutorial at the table.</summary>
/// <param name="Tag">The action that completes the step. An empty string means a tap anywhere.</param>
/// <param name="Button">The field name of the button to highlight and point at.</param>
/// <param name="Dice">The faces to select.</param>
/// <param name="IsSilent">True if no text is shown and the game continues by itself until the player's next turn.</param>
public sealed record MatchTutorialStep(string Tag, string Button = "", int[]? Dice = null, bool IsSilent = false);
