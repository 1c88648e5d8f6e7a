using Studio.Engine;

namespace Studio.Game;

/// <summary>The pictures and names of the tiers.</summary>
public static class LeagueBadges
{
    public static void ShowBadge(Picture? picture, string league) => picture.SafeSetSprite("UI/Leagues/Badges/" + league);

    /// <summary>Shows the ring around the face of a player of that league.</summary>
    public static void ShowFrame(Picture? picture, string league) => picture.SafeSetSprite("UI/Leagues/ProfileFrames/" + league);

    public static string NameOf(string league) => Loc.alize("leaguename_" + league);
}
