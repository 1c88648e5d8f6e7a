/*
 * Creates the sheet of common widgets and fills it with purses, player rows, bars, rewards and a
 * price. Widgets are found by type and matched to their data by position, so the order in the
 * layout decides which one shows what. Adding or moving a widget in the layout means adapting the
 * indices here.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fills the sheet of common widgets with sample data.</summary>
internal static class WidgetSheet
{
    /// <summary>
    /// Covers hard cases for a row: a name too long for most widths, right-to-left and Japanese
    /// script, and a two-digit score next to five-digit ones. The layout can't have more rows than
    /// there are entries, or Make fails with an index out of range.
    /// </summary>
    private static readonly (string Name, string Face, long Score)[] Players =
    [
        ("Ana", "avatars/woman-medium", 12410),
        ("Maximiliane von Hohenstein-Wittgenfeld", "avatars/fox", 11875),
        ("ليلى", "avatars/woman-with-headscarf", 9020),
        ("さくら", "avatars/panda", 8800),
        ("Kim", "avatars/koala", 60),
    ];

    public static SceneObject Make()
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Common", ServiceLocator.UI.SceneCanvas)!;
        // Set before the purse for collection levels is initialized below, so that it starts with
        // this state.
        GameState.Player.CollectionLevelThresholdsUncollected[3] = true;
        var purses = root.GetComponentsInChildren<ResourceWidget>().ToArray();
        purses[0].Init(KnownETs.Gems);
        purses[1].Init(KnownETs.ResourceCollectionLevel);
        purses[2].Init(KnownETs.Xp);
        var rows = root.GetComponentsInChildren<PlayerRow>().ToArray();
        for (int i = 0; i < rows.Length; i++)
        {
            var (name, face, score) = Players[i];
            (rows[i].Place, rows[i].Text, rows[i].Amount) = (i + 1, name, score);
            rows[i].Face.Sprite = EngineApp.Current.Sprites.Find(face);
        }

        var bars = root.GetComponentsInChildren<Game.ProgressBar>().ToArray();
        // One bar is nearly empty, at less than 1 percent, and the other is at 62 percent.
        bars[0].Setup(2, 300);
        bars[1].Setup(31, 50);
        var rewards = root.GetComponentsInChildren<RewardLineItem>().ToArray();
        rewards[0].Render(new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 2500 });
        // Times are in seconds, so this reward lasts an hour and the next one half an hour.
        rewards[1].Render(new Grant { GrantType = GrantType.ExpiringResourceGrant, GrantSubjectId = KnownETs.ResourceSwap, GrantAmount = 3, ExpiringSeconds = 3600 });
        rewards[2].Render(new Grant { GrantType = GrantType.DiscountedResourceGrant, GrantSubjectId = KnownETs.ResourceUndoPowerUp, GrantAmount = 25, ExpiringSeconds = 1800 });
        rewards[3].Render(new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 90 });
        root.GetComponentInChildren<CurrencyButton>()!.SetCurrency(GameState.Player.GetEntityTemplateById(KnownETs.Gems), 1200);
        return root;
    }
}
