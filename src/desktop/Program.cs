using Haulvane.Engine;
using Haulvane.Game.Core;

const string FirstScene = "SceneLoader";

StartUp.Process(args);
if (!GameWindow.Open("Haulvane")) return 1;
Audio.Open();
if (!StartUp.Game(typeof(MainThread).Assembly, FirstScene))
{
    // There is no game in the content yet: a morning sky shows that the rest works.
    new SceneObject("Sun").Add<Sun>().Transform.Euler = new(25, 40, 0);
    new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
}
var code = GameWindow.Run();
Audio.Close();
GameWindow.Close();
return code;
