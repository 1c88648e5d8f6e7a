namespace Studio.Game;

/// <summary>The looks of <c>UI/ZomperSeasons/DivisionBadge</c>.</summary>
public static class DivisionBadges
{
    public static string StateOf(int division) => division > 0 ? $"Division{division}" : "";
}
