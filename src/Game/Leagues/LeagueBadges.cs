using Studio.Engine;

namespace Studio.Game;

/// <summary>The badges, avatar frames and names of the tiers.</summary>
public static class LeagueBadges
{
    public static void ShowBadge(Picture? picture, string league) => picture.SafeSetSprite("UI/Leagues/Badges/" + league);

    /// <summary>Shows the avatar frame for players of a tier.</summary>
    public static void ShowFrame(Picture? picture, string league) => picture.SafeSetSprite("UI/Leagues/ProfileFrames/" + league);

    public static string NameOf(string league) => Loc.alize("leaguename_" + league);
}
