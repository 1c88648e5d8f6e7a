using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows how much the player has of a resource. New amounts count up; when a reward flies in, the icon bounces and a sound plays.</summary>
public sealed class Purse : Component
{
    private const float RollSeconds = 0.8f;

    /// <summary>From this amount on, numbers are shortened if there is a plus button, because they wouldn't fit.</summary>
    private const long Many = 1_000_000;

    /// <summary>Space on the right if there is no plus button.</summary>
    private const float Margin = 24;

    public TextLabel Label = null!;
    public Picture Icon = null!;
    public Button? Add;

    [TemplateField] private long? _amount;
    private Tween? _roll;

    /// <summary>The displayed amount. The first value is shown immediately; later values count up.</summary>
    public long Amount
    {
        get => _amount ?? 0;
        set
        {
            if (_amount is not null && IsActiveAndEnabled)
            {
                Roll(value, 0);
            }
            else
            {
                JumpTo(value);
            }
        }
    }

    /// <summary>Formats an amount so that it fits into the purse.</summary>
    public string Write(long amount) => amount >= Many && HasPlus ? StringUtils.FormatMillions(amount) : StringUtils.FormatNumber(amount);

    /// <summary>Shows an amount without an animation.</summary>
    public void JumpTo(long amount)
    {
        _roll?.Kill();
        _amount = amount;
        if (Label is not null)
        {
            Label.Text = Write(amount);
        }
    }

    /// <summary>Plays the animation and sound for a reward that has reached the purse.</summary>
    public void Land(string clip = "CoinLand")
    {
        Icon.Transform.KillTweens();
        Icon.Transform.LocalScale = Vector3.One;
        Icon.Transform.PunchScale(0.25f, 0.3f);
        if (GameApp.CurrentOrNull is not null)
        {
            ServiceLocator.Sound.PlayClip(clip);
        }
    }

    private bool HasPlus => Add.Live()?.SceneObject.ActiveSelf == true;

    protected override void Awake()
    {
        if (Label is null)
        {
            return;
        }

        if (!HasPlus)
        {
            Label.Transform.OffsetMax = Label.Transform.OffsetMax with { X = -Margin };
        }

        if (_amount is { } amount)
        {
            Label.Text = Write(amount);
        }
    }

    private void Roll(long amount, float delay)
    {
        _roll?.Kill();
        _roll = Label.CountTo(Amount, amount, RollSeconds, Write).Delay(delay);
        _amount = amount;
    }
}
