using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Emulator;

const string Name = "Haulvane", FirstScene = "SceneLoader";

StartUp.Process(args);
if (ArizonaFreeDriveSmoke.IsEnabled) LastWords.GoToConsole();
var claim = StartChecks.Claim();
// Who starts it a second time gets the first one's window; a run without hands has then not run.
var taken = ArizonaFreeDriveSmoke.IsEnabled ? 1 : 0;
if (claim.IsTaken) return taken;
using var running = claim.Game;
if (!GameWindow.Open(Name)) return 1;
if (running != null)
{
    running.Called += GameWindow.ComeForward;
    running.Overtaken += GiveWay;
}
if ((claim.Problem ?? StartChecks.WithoutContent()) is { } problem)
{
    Tell(problem);
    GameWindow.Close();
    return 1;
}
Audio.Open();
var isThere = StartUp.Game(typeof(MainThread).Assembly, FirstScene);
if (!isThere) Tell(StartChecks.DamagedContent(FirstScene));
var code = isThere ? GameWindow.Run() : 1;
if (Saving.Failure is { } lost) Tell(lost);
Audio.Close();
GameWindow.Close();
return code;

// An orderly end would write into the other game's saves.
void GiveWay()
{
    StartChecks.TellTaken();
    Audio.Close();
    GameWindow.Close();
    Environment.Exit(taken);
}

// A page waits for somebody to read it, and a run without hands has nobody.
static void Tell(string problem)
{
    if (ArizonaFreeDriveSmoke.IsEnabled) PlatformLog.Error(problem);
    else PlainPage.Show(Name, problem);
}
