namespace Studio.Game;

/// <summary>What a row of the list shows, and what its buttons do.</summary>
/// <param name="Achievement">Null for rows that show something else.</param>
/// <param name="OnClaim">Hands over what the player has reached.</param>
/// <param name="OnAction">Leads to where the achievement can be reached.</param>
public sealed record AchievementUICellData(EntityTemplate? Achievement, Func<AchievementUI, Task> OnClaim, Func<string, Task> OnAction);
