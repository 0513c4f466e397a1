namespace Haulvane.Game.Traffic;

/// <summary>An ordinary point of a lane, the end of a lane at a node (where edges to other lanes start), or a parking place.</summary>
public enum PointType : byte { LocalPoint, NodePoint, ParkingPoint }

public enum CrossroadType : byte { None, Controlled, Roundabout, Uncontrolled }

public enum AccessType : byte { Bot, Player, PlayerAndBot, Gps, GpsNode }

public enum CarSize : byte { All, OnlySmall }

/// <summary>Along a lane, or from the end of one lane to the start of another.</summary>
public enum EdgeType : byte { Local, Node }

/// <summary>With the lane's driving direction or against it.</summary>
public enum DirectionType : byte { Forward, Back }

public enum TurnType : byte { Forward, Right, Left }
