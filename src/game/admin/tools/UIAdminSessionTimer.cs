/*
 * Times each quest from when it is first seen started until it is completed or rewarded, and
 * rewrites a text report after every update. The timers and the file name are static, so they
 * outlive the component and go only with a service reset. In development builds OnStart fixes the
 * file name, subscribes to quest updates and takes a first reading; in others it does nothing.
 * UpdateCollection brings the timers into line with the quest states, then saves.
 */
using System.Globalization;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Protocol;

namespace Haulvane.Game.Admin;

/// <summary>Writes down how long the session and each delivery take, in development builds.</summary>
public sealed class UIAdminSessionTimer : Component
{
    private static readonly Dictionary<int, SessionTimer> _timer = [];
    private static string _startTime = "";

    static UIAdminSessionTimer() => Services.OnReset(static () =>
    {
        _timer.Clear();
        _startTime = "";
    });

    internal sealed class SessionTimer
    {
        public double StartTime;

        /// <summary>0: still under way.</summary>
        public double EndTime;
    }

    /// <summary>
    /// Only a signal: the states are read from QuestsData, not from the message.
    /// </summary>
    public void MissionsUpdateListener(MissionsServerUpdate e) => UpdateCollection(Time.RealTime);

    protected override void OnStart()
    {
        if (!BuildSettings.Get.IsDevelopment) return;
        // Set once until the next reset, so a component created later goes on writing to the same
        // file.
        if (_startTime.Length == 0) _startTime = FileNameOf(DeviceClock.UtcNow.ToLocalTime().ToString(CultureInfo.CurrentCulture));
        Events.instance.AddListener<MissionsServerUpdate>(MissionsUpdateListener);
        UpdateCollection(Time.RealTime);
    }

    protected override void OnDestroy() => Events.instance.RemoveListener<MissionsServerUpdate>(MissionsUpdateListener);

    /// <summary>Dates of some countries hold strokes, which would make folders.</summary>
    internal static string FileNameOf(string date) => string.Concat(date.Select(c => char.IsWhiteSpace(c) ? '_' : c == ':' ? '.' : c is '/' or '\\' || Path.GetInvalidFileNameChars().Contains(c) ? '-' : c));

    /// <summary>
    /// A started quest gets a timer if it has none or its last one has ended; a running one is
    /// kept. Started at 100 and completed at 160 gives 60 seconds, and a later Rewarded leaves the
    /// end at 160. A quest finished without a timer gets none, and any other status drops the
    /// timer.
    /// </summary>
    internal static void UpdateCollection(double now)
    {
        foreach (var quest in QuestsData.QuestsStateData)
        {
            var known = _timer.GetValueOrDefault(quest.QuestId);
            if (quest.QuestStatus is QuestStatusEnum.Completed or QuestStatusEnum.Rewarded)
            {
                if (known is { EndTime: 0 }) known.EndTime = now;
            }
            else if (quest.QuestStatus != QuestStatusEnum.Started) _timer.Remove(quest.QuestId);
            else if (known is not { EndTime: 0 }) _timer[quest.QuestId] = new() { StartTime = now };
        }
        SaveSessionInfo(now);
    }

    private static void SaveSessionInfo(double now)
    {
        var text = new StringBuilder($"Длинна сессии {(int)now} сек. \nВремя в заданиях: \n");
        var sum = 0;
        foreach (var (id, timer) in _timer)
        {
            // A quest under way has an end of 0, so the difference isn't positive and it is
            // skipped, as is one that took less than a second.
            var seconds = (int)(timer.EndTime - timer.StartTime);
            if (seconds <= 0) continue;
            sum += seconds;
            // The first letter of the unit is a Latin one; those who read these files look for it.
            text.Append($"  {id} {QuestTemplates.Instance.GetQuestTemplate(id)?.title_alias} - {seconds} cек: \n");
        }
        text.Append($"Общее время в заданиях: {sum} сек \n");
        FileIOManager.StringConvertToFile(text.ToString(), $"{Folders.Persistent}/SessionInfo/{_startTime}.txt");
    }
}
