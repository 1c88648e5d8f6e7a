using Studio.Engine;

namespace Studio.Game;

/// <summary>An entry of the team's chat. Each kind of entry has its own template, with only the parts that it needs.</summary>
public class ChatRow : Component
{
    /// <summary>The space around a bubble's text, left and right together.</summary>
    private const float BubbleMargin = 64;

    public RoundAvatar? Avatar;
    public TextLabel? ScreenNameLabel;
    public SceneObject? OnlineBadge;
    public TextLabel? MessageText;
    public TextLabel? SentOnLabel;

    /// <summary>The bubble behind the text. Its width follows the text.</summary>
    public RectTransform? Bubble;

    [TemplateField] private float _widest;

    private string? _name;

    protected ChatItem? Item { get; private set; }

    /// <summary>Shows an entry, or updates the one that is shown.</summary>
    public void Setup(ChatItem item)
    {
        ServiceLocator.Social.Profiles.Renew(item.Author);
        string name = PlayerProfile.GetDisplayName(item.SentBy);
        if (Item != item || _name != name)
        {
            (Item, _name) = (item, name);
            Fill(item);
        }

        Look(item);
    }

    /// <summary>Shows the parts that don't change over time.</summary>
    protected virtual void Fill(ChatItem item)
    {
        ScreenNameLabel.SafeSetText(_name ?? "");
        MessageText.SafeSetText(item.Text);
        Avatar?.Show(face => UIUtils.LoadPlayerProfileIcon(item.SentBy, face)).WrapErrors();
        if (Bubble is not null && MessageText is not null)
        {
            _widest = _widest > 0 ? _widest : Bubble.Width;
            float wanted = Math.Max(MessageText.Block.Measure().Width, ScreenNameLabel?.Block.Measure().Width ?? 0);
            Bubble.Width = Math.Clamp(wanted + BubbleMargin, 180, _widest);
        }
    }

    /// <summary>Updates the parts that change over time. Called once a second.</summary>
    protected virtual void Look(ChatItem item)
    {
        SentOnLabel.SafeSetText(StringUtils.FormatAgo(item.SentOn));
        OnlineBadge.SafeSetActive(ServiceLocator.Chat.TeamChat?.IsPlayerOnline(item.Author) == true);
    }

    private void OnAuthorClicked()
    {
        if (Item?.SentBy is { } profile)
        {
            PlayerDetailsDialog.Display(profile).WrapErrors();
        }
    }
}
