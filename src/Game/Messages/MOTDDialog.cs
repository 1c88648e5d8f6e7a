using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the messages of the day, each on its own page.</summary>
public sealed class MOTDDialog : BaseDialog<MOTDDialogParams>
{
    /// <summary>The templates of the pages, one for each <see cref="MOTDTemplateType"/>.</summary>
    public List<MOTDLayoutTemplate> Templates = [];
    public CarouselDot DotPrefab = null!;

    /// <summary>The parent of the pages.</summary>
    public SceneObject CarouselBody = null!;
    public SceneObject DotBody = null!;

    /// <summary>Arrows and dots, shown if there are several pages.</summary>
    public SceneObject CarouselNavigation = null!;
    public TextLabel PostedOnText = null!;

    private readonly List<MOTDLayoutTemplate> _pages = [];

    /// <summary>Pages with new messages that the player hasn't opened yet.</summary>
    private readonly HashSet<MOTDLayoutTemplate> _unread = [];

    /// <summary>Pages with messages that were new when the dialog opened.</summary>
    private readonly HashSet<MOTDLayoutTemplate> _news = [];
    private Carousel _carousel = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new MOTDDialogParams().Open();

    protected override void Show()
    {
        ServiceLocator.MOTDs.MarkShown();
        _carousel = CarouselBody.AddComponent<Carousel>();
        ServiceLocator.MOTDs.GetShownMOTDs().ForEach(AddPage);
        if (_pages.Count == 0)
        {
            Close();
            return;
        }

        CarouselNavigation.SetActive(_pages.Count > 1);
        PostedOnText.SafeSetActive(_pages.Exists(page => page.MOTD.ShowPostedOn));
        _carousel.OnActiveIndexChanged += OnPageChanged;
        _carousel.Init();
    }

    /// <summary>Grants unclaimed gifts that the player has now seen for the second time. Otherwise their messages would keep coming back.</summary>
    protected override void BeforeClose()
    {
        foreach (var page in _pages.Where(page => page.MOTD.HasGift && !_news.Contains(page)))
        {
            MarkMOTDRewardedCommand.Create(page.MOTD.Id, page.MOTD.Grants).Enqueue().WrapErrors();
        }
    }

    private void AddPage(MOTD motd)
    {
        var page = Templates.First(template => template.ForTemplate == motd.Template).SceneObject.Clone(CarouselBody).GetComponent<MOTDLayoutTemplate>()!;
        page.SceneObject.SetActive(true);
        if (!motd.HasBeenSeen)
        {
            _unread.Add(page);
            _news.Add(page);
        }

        page.Layout(motd, Parameters.Flight);
        page.Claimed += () => GoOn(page);
        _pages.Add(page);
        _carousel.Contents.Add(page.Transform);
        var dot = DotPrefab.SceneObject.Clone(DotBody);
        dot.SetActive(true);
        _carousel.Dots.Add(dot.GetComponent<CarouselDot>()!);
    }

    /// <summary>
    /// Called when a gift was claimed. Shows the next page if there are other gifts or unread messages, otherwise closes the dialog.
    /// </summary>
    private void GoOn(MOTDLayoutTemplate claimed)
    {
        if (_carousel.ActiveIndex != _pages.IndexOf(claimed))
        {
            // The player has moved to another page while the gift was flying, and is reading there.
            return;
        }

        if (_pages.Exists(page => page.MOTD.HasGift || _unread.Contains(page)))
        {
            _carousel.OnForwardClicked();
        }
        else
        {
            Close();
        }
    }

    private void OnBackClicked() => _carousel.OnBackClicked();

    private void OnForwardClicked() => _carousel.OnForwardClicked();

    private void OnPageChanged(int index)
    {
        _unread.Remove(_pages[index]);
        var motd = _pages[index].MOTD;
        HeaderText.Text = motd.Header;
        PostedOnText.Text = motd.ShowPostedOn
            ? Loc.alize("motd_posted_on", "date", motd.LiveDate.ToLocalTime().ToString("d", LocaleUtils.Culture))
            : "";
        _pages[index].Count(StatsAction.motd_view);
    }
}
