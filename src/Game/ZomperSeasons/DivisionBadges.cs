namespace Studio.Game;

/// <summary>Names the states of <c>UI/ZomperSeasons/DivisionBadge</c>.</summary>
public static class DivisionBadges
{
    public static string StateOf(int division) => division > 0 ? $"Division{division}" : "";
}
