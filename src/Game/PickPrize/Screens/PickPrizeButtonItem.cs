using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the buttons to pick from. They pulsate until one is pressed.</summary>
public sealed class PickPrizeButtonItem : Component
{
    private const float BreathSeconds = 1.4f;
    private const float ResetSeconds = 0.5f;

    /// <summary>"normal" and "jackpot", each also "-pressed".</summary>
    public StateSwitch Look = null!;

    public Action? OnSelected { get; set; }

    public void SetState(bool isJackpot, bool isPressed) => Look.SafeSetState((isJackpot ? "jackpot" : "normal") + (isPressed ? "-pressed" : ""));

    /// <param name="inwards">Neighbouring buttons pulsate in opposite directions.</param>
    public void StartIdleAnim(bool inwards)
    {
        Transform.KillTweens();
        Transform.SafeSetScale(1);
        float other = inwards ? 0.95f : 1.05f;
        Transform.ScaleTo(other, BreathSeconds).Ease(Ease.InOutSine).Loop(LoopKind.Yoyo);
    }

    public Task PlayResetAnim()
    {
        Transform.KillTweens();
        return Transform.ScaleTo(1, ResetSeconds).Ease(Ease.OutCubic).Ended;
    }

    private void OnClicked() => OnSelected?.Invoke();
}
