using Studio.Engine;

namespace Studio.Game;

/// <summary>One stage of the ladder: passed, current or still ahead. A jackpot also shows the prize with which it is advertised.</summary>
public sealed class PickPrizeStageItem : Component
{
    /// <summary>"prev", "current" and "next", each also with "-jackpot".</summary>
    public StateSwitch Look = null!;

    public TextLabel Number = null!;

    /// <summary>Shown above a jackpot that can still be won.</summary>
    public ShopBundleSingleItem Showcase = null!;

    /// <summary>Shown above the current stage.</summary>
    public SceneObject Rocket = null!;

    public void Setup(int index, int current, bool isJackpot, Grant? showcase)
    {
        Look.SafeSetState((index < current ? "prev" : index == current ? "current" : "next") + (isJackpot ? "-jackpot" : ""));
        Number.Text = StringUtils.FormatNumber(index + 1);
        bool isAdvertised = index >= current && showcase is not null;
        Rocket.SetActive(index == current && !isAdvertised);
        Showcase.SceneObject.SetActive(isAdvertised);
        if (isAdvertised)
        {
            Showcase.Load(showcase!, includeX: true);
        }
    }
}
