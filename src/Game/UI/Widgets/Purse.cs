using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows how much the player has of something. A new amount rolls in; prizes fly into it, and it pops and rings.</summary>
public sealed class Purse : Component
{
    private const float RollSeconds = 0.8f;

    /// <summary>From here on there is no room for all digits beside a plus.</summary>
    private const long Many = 1_000_000;

    /// <summary>What is left free at the right where no plus stands.</summary>
    private const float Margin = 24;

    public TextLabel Label = null!;
    public Picture Icon = null!;
    public Button? Add;

    [TemplateField] private long? _amount;
    private Tween? _roll;

    /// <summary>The first amount is just there, each further one rolls in.</summary>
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

    /// <summary>A number as it fits into the purse.</summary>
    public string Write(long amount) => amount >= Many && HasPlus ? StringUtils.FormatMillions(amount) : StringUtils.FormatNumber(amount);

    /// <summary>Shows an amount without a movement.</summary>
    public void JumpTo(long amount)
    {
        _roll?.Kill();
        _amount = amount;
        if (Label is not null)
        {
            Label.Text = Write(amount);
        }
    }

    /// <summary>Something has landed in the purse.</summary>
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
