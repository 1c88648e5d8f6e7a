/*
 * Stands the feature bar from GameState on the home tab and fits the middle area to it, again at
 * each change of the bar. ShowFeatureBar subscribes to the bar, and LeaveFeatureBar has to follow,
 * or the bar keeps calling this tab.
 */
using Studio.Engine;

namespace Studio.Game;

// The feature bar, which is between the matches and the button for a new one.
public partial class HomeTabContent
{
    private const float BottomWithoutFeatures = 262;
    private const float BottomWithFeatures = 420;

    /// <summary>The parent of the feature bar.</summary>
    public SceneObject FeaturePlace = null!;

    private FeatureBar? _featureBar;

    private void ShowFeatureBar()
    {
        _featureBar = GameState.FeatureBar;
        if (_featureBar is not null)
        {
            _featureBar.Changed += MakeRoomForFeatures;
            _featureBar.StandOn(FeaturePlace);
            _featureBar.ShowImmediate();
        }

        // Also needed without a bar, when no Changed event would set the edge.
        MakeRoomForFeatures();
    }

    private void LeaveFeatureBar()
    {
        if (_featureBar is not null)
        {
            _featureBar.Changed -= MakeRoomForFeatures;
            _featureBar = null;
        }
    }

    private void MakeRoomForFeatures()
    {
        // A missing bar counts as hidden: the lower edge is then at 262, not 420.
        Middle.OffsetMin = Middle.OffsetMin with { Y = _featureBar?.IsShown == true ? BottomWithFeatures : BottomWithoutFeatures };
        LobbyScrollerView.FitRoom();
        FitStage();
    }
}
