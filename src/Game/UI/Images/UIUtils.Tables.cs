using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows parts of leaderboards: a rank, its prize, or a placeholder for the table.</summary>
public static partial class UIUtils
{
    private static readonly string[] _medals = ["icons/1st-place-medal", "icons/2nd-place-medal", "icons/3rd-place-medal"];

    /// <summary>Shows a rank. The first three have a medal instead of a number.</summary>
    /// <param name="place">The rank, starting at 1; 0 shows nothing.</param>
    public static void ShowMedal(Picture medal, Label number, int place)
    {
        bool hasMedal = place > 0 && place <= _medals.Length;
        medal.SceneObject.SetActive(hasMedal);
        number.SceneObject.SetActive(place > _medals.Length);
        if (hasMedal)
        {
            medal.Sprite = EngineApp.Current.Sprites.Find(_medals[place - 1]);
        }
    }

    /// <summary>Shows the prize of a rank, if there is one.</summary>
    public static void ShowPrize(EventRewardTier? prize, SceneObject? container, Picture? picture, Label? amount)
    {
        bool isShown = prize is { Rewards.Count: > 0, IconPrefab.Length: > 0 };
        container.SafeSetActive(isShown);
        if (isShown)
        {
            picture.SafeSetSprite("icons/" + prize!.IconPrefab);
            amount.SafeSetText(prize.HideQuantity ? "" : StringUtils.FormatNumber(prize.Rewards[0].GrantAmount));
        }
    }

    /// <summary>Shows one of several parts that share the same space, and hides the others.</summary>
    public static void ShowOnly(SceneObject part, params ReadOnlySpan<SceneObject> parts)
    {
        foreach (var other in parts)
        {
            other.SetActive(other == part);
        }
    }
}
