using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces an advert, and rewards the player afterwards with gems, which fly into their purse.</summary>
public sealed class AdBreakLoadingScreen : LoadingScreen
{
    private const int Reward = 2;

    /// <summary>Seconds for which the screen stays visible after it has faded in.</summary>
    public float ShowSeconds = 1.5f;

    /// <summary>The starting point of the flying gems.</summary>
    public RectTransform DooberFrom = null!;

    public static Task Display() => Display("", "", "SceneElements/AdBreakLoadingScreen");

    public override async Task<bool> DisplayInstance(string title, string body)
    {
        await base.DisplayInstance(title, body);
        await GameApp.Current.Waits.Milliseconds((int)(ShowSeconds * 1000));
        return true;
    }

    public override async Task<bool> HideInstance()
    {
        var result = await GrantResourceCommand.Create(KnownETs.Gems, Reward, "ad_break", null).Enqueue();
        new RewardFlight(result.Given).SendAll(DooberFrom).WrapErrors();
        return await base.HideInstance();
    }
}
