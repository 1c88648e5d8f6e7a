using Studio.Engine;

namespace Studio.Game;

// The list keeps in step with the matches, and asks for them anew when it is pulled down.
public sealed partial class LobbyScrollerView
{
    /// <summary>How far past its top the list is pulled to ask the match service.</summary>
    private const float PullToRefresh = -150;

    /// <summary>The spinner turns at least so long: one that is gone at once looks like a fault.</summary>
    private const double LeastSpinSeconds = 0.8;

    private GameMatchManager? _matches;
    private MatchManager? _service;
    private bool _isAsking;

    /// <summary>Turns above the rows until the service has answered.</summary>
    public SceneObject? SpinnerPullDown { get; set; }

    protected override void OnDisable()
    {
        Scroller.Scrolled -= OnScrolled;
        if (_matches is not null)
        {
            _matches.OnMatchUpdated -= OnMatchUpdated;
            _matches.OnLocalMatchDataUpdate -= SetMatchesDirty;
        }

        if (_service is not null)
        {
            _service.OnMatchDataRefreshed -= SetMatchesDirty;
        }
    }

    /// <summary>Listens until the list is out of sight.</summary>
    private void FollowMatches()
    {
        OnDisable();
        Scroller.Scrolled += OnScrolled;
        _matches = ServiceLocator.Matches;
        _matches.OnMatchUpdated += OnMatchUpdated;
        _matches.OnLocalMatchDataUpdate += SetMatchesDirty;
        _service = ServiceLocator.Social.Matches;
        _service.OnMatchDataRefreshed += SetMatchesDirty;
    }

    private void OnMatchUpdated(Match match) => SetMatchesDirty();

    private void OnScrolled()
    {
        if (!_isAsking && Scroller.View.IsDragged && Scroller.ScrollPosition <= PullToRefresh)
        {
            AskForMatches().WrapErrors();
        }
    }

    private async Task AskForMatches()
    {
        _isAsking = true;
        SpinnerPullDown.SafeSetActive(true);
        try
        {
            await Task.WhenAll(ServiceLocator.Social.Matches.RefreshMatches(cleanMissingMatches: false), App.Waits.Seconds(LeastSpinSeconds));
        }
        finally
        {
            _isAsking = false;
            SpinnerPullDown.SafeSetActive(false);
        }
    }
}
