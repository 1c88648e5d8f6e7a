/*
 * Switches a tab between its flat and raised looks. Whether Raised is active is the only record of
 * the state, so Choose compares against it and changes everything else along with it.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One entry of the bar at the bottom; the chosen one stands out of it.</summary>
public sealed class TabItem : Component
{
    public Panel Raised = null!;
    public Picture Icon = null!;
    public Label Label = null!;

    public void Choose(bool isChosen, bool moves = true)
    {
        // SampleLobby calls this for all tabs on each choice; returning here keeps the chosen one
        // from bouncing again.
        if (Raised.SceneObject.ActiveSelf == isChosen)
        {
            return;
        }

        Raised.SceneObject.SetActive(isChosen);
        Label.Style = App.Styles.Get<TextStyle>(isChosen ? "tab-selected" : "tab");
        Icon.Shadow = isChosen ? 6 : 0;
        Icon.Transform.SetSize(new Vector2(isChosen ? 112 : 84));
        Icon.Transform.AnchoredPosition = new Vector2(0, isChosen ? -40 : -64);
        Label.Transform.AnchoredPosition = new Vector2(0, isChosen ? -120 : -132);
        if (isChosen && moves)
        {
            Raised.Transform.PunchScale(0.08f, 0.3f);
            Icon.Transform.PunchScale(0.2f, 0.4f);
        }
    }
}
