import { cutShape, type CutShape } from './cuts';
import { placed, UPRIGHT, type Frame, type Vec } from './vector';
import type { Cut, Gem, Metal } from '../data/geometry';

/** What a surface is made of: a metal, or the black of glass beads. */
export type Stuff = Metal | 'black';

export interface SetStone {
  shape: CutShape;
  gem: Gem;
  frame: Frame;
  mm: number;
}

/** A list of numbers that grows without copying at every step. */
class Numbers {
  data = new Float32Array(1 << 14);
  length = 0;
  push(a: number, b: number, c: number) {
    if (this.length + 3 > this.data.length) {
      const larger = new Float32Array(this.data.length * 2);
      larger.set(this.data);
      this.data = larger;
    }
    this.data[this.length++] = a;
    this.data[this.length++] = b;
    this.data[this.length++] = c;
  }
}

interface Surface {
  rows: number;
  columns: number;
  /** Whether the last row, or column, joins the first. */
  ring?: boolean;
  tube?: boolean;
}

/** Everything that lies on the table, in millimetres; the table is at height 0. */
export class Scene {
  readonly points = new Numbers();
  readonly normals = new Numbers();
  /** Three corners a triangle, and what each triangle is: a stuff, or below 0 a stone's facet. */
  readonly corners = new Numbers();
  readonly stuffs: Stuff[] = [];
  readonly triangles: number[] = [];
  readonly stones: SetStone[] = [];
  /** Where the piece itself ends and what it hangs by begins, which may run out of the image. */
  subject?: number;

  private stuffId(stuff: Stuff) {
    const known = this.stuffs.indexOf(stuff);
    return known < 0 ? this.stuffs.push(stuff) - 1 : known;
  }

  /** A smooth surface from a function that returns its points. Computes the normals. */
  surface(
    stuff: Stuff,
    { rows, columns, ring, tube }: Surface,
    point: (u: number, v: number) => Vec,
    frame: Frame = UPRIGHT,
  ) {
    const id = this.stuffId(stuff);
    const [width, height] = [tube ? columns : columns + 1, ring ? rows : rows + 1];
    const grid: Vec[] = [];
    for (let row = 0; row < height; row++) {
      for (let column = 0; column < width; column++) {
        grid.push(placed(frame, point(row / rows, column / columns)));
      }
    }
    const first = this.points.length / 3;
    const at = (row: number, column: number) => {
      const r = ring ? (row + height) % height : Math.min(Math.max(row, 0), height - 1);
      const c = tube ? (column + width) % width : Math.min(Math.max(column, 0), width - 1);
      return r * width + c;
    };
    for (let row = 0; row < height; row++) {
      for (let column = 0; column < width; column++) {
        const [x, y, z] = grid[row * width + column]!;
        this.points.push(x, y, z);
        const [a, b] = [grid[at(row + 1, column)]!, grid[at(row - 1, column)]!];
        const [c, d] = [grid[at(row, column + 1)]!, grid[at(row, column - 1)]!];
        const [ux, uy, uz] = [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
        const [vx, vy, vz] = [c[0] - d[0], c[1] - d[1], c[2] - d[2]];
        const [nx, ny, nz] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
        const length = Math.hypot(nx, ny, nz) || 1;
        this.normals.push(nx / length, ny / length, nz / length);
      }
    }
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const [a, b] = [first + at(row, column), first + at(row, column + 1)];
        const [c, d] = [first + at(row + 1, column), first + at(row + 1, column + 1)];
        this.corners.push(a, b, c);
        this.corners.push(b, d, c);
        this.triangles.push(id, id);
      }
    }
  }

  /** A stone whose girdle lies in the frame's floor and whose table looks up. */
  stone(gem: Gem, cut: Cut, mm: number, frame: Frame) {
    const shape = cutShape(cut, mm < 2.6);
    const index = this.stones.push({ shape, gem, frame, mm }) - 1;
    shape.polygons.forEach((polygon, facet) => {
      const first = this.points.length / 3;
      for (const [x, y, z] of polygon) {
        this.points.push(...placed(frame, [x * mm, y * mm, z * mm]));
        this.normals.push(0, 1, 0);
      }
      for (let corner = 2; corner < polygon.length; corner++) {
        this.corners.push(first, first + corner - 1, first + corner);
        // The stone and its facet in one number below 0.
        this.triangles.push(-1 - (index * 128 + facet));
      }
    });
  }
}
