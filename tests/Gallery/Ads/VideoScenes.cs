using Studio.Game;

namespace Studio.Gallery;

public static class VideoScenes
{
    public static void Video() => SampleGame.OverLobby(() => VideoAdvertDialog.Display());
}
