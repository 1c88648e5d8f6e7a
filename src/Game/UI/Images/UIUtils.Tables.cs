using Studio.Engine;

namespace Studio.Game;

/// <summary>What tables of players show: a place, what it wins, or what is there in place of the table.</summary>
public static partial class UIUtils
{
    private static readonly string[] _medals = ["icons/1st-place-medal", "icons/2nd-place-medal", "icons/3rd-place-medal"];

    /// <summary>The first three wear a medal in place of their number.</summary>
    /// <param name="medal">The medal.</param>
    /// <param name="number">The number.</param>
    /// <param name="place">From 1 on; 0 shows no place.</param>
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

    /// <summary>What a place wins, if anything.</summary>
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

    /// <summary>Shows one of several parts that have the same room.</summary>
    public static void ShowOnly(SceneObject part, params ReadOnlySpan<SceneObject> parts)
    {
        foreach (var other in parts)
        {
            other.SetActive(other == part);
        }
    }
}
