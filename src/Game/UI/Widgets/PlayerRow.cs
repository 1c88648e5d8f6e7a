using Studio.Engine;

namespace Studio.Game;

/// <summary>A player in a list, with rank, picture, name and score.</summary>
public sealed class PlayerRow : Component
{
    public TextLabel Rank = null!;
    public Picture Medal = null!;
    public RoundAvatar Avatar = null!;
    public TextLabel Name = null!;
    public Chip Score = null!;

    public Picture Face => Avatar.Face;

    /// <summary>The player's name.</summary>
    public string Text { get => Name.Text; set => Name.Text = value; }

    public long Amount { set => Score.Text = StringUtils.FormatNumber(value); }

    /// <summary>The rank, starting at 1. The first three have a medal; 0 shows no rank.</summary>
    public int Place
    {
        set
        {
            Rank.Text = StringUtils.FormatNumber(value);
            UIUtils.ShowMedal(Medal, Rank, value);
        }
    }
}
